#!/usr/bin/env bash
# Makes the drama clip and the voice recording that the local backend's articles play.
# Needs ffmpeg, espeak-ng and fonts-noto-cjk (Debian's packages).
set -euo pipefail
cd "$(dirname "$0")/../../public/static/local"

espeak-ng -v cmn-latn-pinyin+Annie -s 160 --stdout \
  'tian1qi4 zhuan3liang2, zi4ji3 ao2 yi2guan4 you4zi5cha2, bi3 mai3lai2 de5 geng4 qing1xiang1, tian2du4 ye3 you2 zi4ji3 zhang3wo4' |
  ffmpeg -v error -y -i - -b:a 24k voice.mp3

# One colour channel of a sunrise behind two hills: NEAR_HILL FAR_HILL SUN SKY
channel() {
  echo "if(gt(Y,205+14*sin((X+T*14)/70)),$1,if(gt(Y,165+24*sin((X+T*5)/55+2)),$2,if(lt(hypot(X-300,Y-190+T*10),30),$3,$4)))"
}
subtitle() {
  echo "drawtext=font='Noto Sans CJK SC':text='$2':fontsize=20:fontcolor=white:x=(w-tw)/2:y=h-38:enable='between(t,$1,$1+3.8)'"
}
scene="geq=r='$(channel 30 '50+T*3' 255 '90+Y*0.6+T*5')':g='$(channel '60+T*2' '80+T*5' 226 '70+Y*0.35+T*8')':b='$(channel 55 '95+T' 140 '130-Y*0.2+T*6')'"
ffmpeg -v error -y -f lavfi -i color=size=480x270:rate=15:duration=12 \
  -vf "format=rgb24,$scene,$(subtitle 0 天还没亮，故事已经开始),$(subtitle 4 翻过这座山，就能看见太阳),$(subtitle 8 第一集·完)" \
  -pix_fmt yuv420p -c:v libvpx-vp9 -crf 42 -b:v 0 drama.webm
