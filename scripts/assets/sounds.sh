#!/usr/bin/env bash
# Makes the clips in public/static. Run `scripts/assets/sounds.sh`, or with a word to make only the clips whose line has it.
# Needs espeak-ng, sox and libsox-fmt-mp3 (Debian's packages).
set -euo pipefail
cd "$(dirname "$0")/../../public/static"
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT

# file | chime before it, - in a spoken amount | what it says | the same in pinyin, words joined: the voice reads it more smoothly than characters
clips() {
  cat <<'TABLE'
sound/tts_0 | - | 零 | ling2
sound/tts_1 | - | 一 | yi1
sound/tts_2 | - | 二 | er4
sound/tts_3 | - | 三 | san1
sound/tts_4 | - | 四 | si4
sound/tts_5 | - | 五 | wu3
sound/tts_6 | - | 六 | liu4
sound/tts_7 | - | 七 | qi1
sound/tts_8 | - | 八 | ba1
sound/tts_9 | - | 九 | jiu3
sound/tts_ten | - | 十 | shi2
sound/tts_hundred | - | 百 | bai3
sound/tts_thousand | - | 千 | qian1
sound/tts_ten_thousand | - | 万 | wan4
sound/tts_dot | - | 点 | dian3
sound/tts_yuan | - | 元 | yuan2
sound/tts_success | coin | 柚栈到账 | you4zhan4 dao4zhang4
sound/tts_lsjfdz | coin | 绿色积分到账 | lv4se4 ji1fen1 dao4zhang4
sound/tts_cyjfdz | coin | 创业补贴到账 | chuang4ye4 bu3tie1 dao4zhang4
sound/tts_xfjfdz | coin | 消费补贴到账 | xiao1fei4 bu3tie1 dao4zhang4
sound/quxiaofk | low | 付款已取消 | fu4kuan3 yi3 qu3xiao1
sound/audio | coin | 恭喜您，今天的打卡已全部完成 | gong1xi3 nin2, jin1tian1 de5 da3ka3 yi3 quan2bu4 wan2cheng2
sound/pushsound | bell | |
sound/wifi_off | low | 请先打开手机的无线网络 | qing3 xian1 da3kai1 shou3ji1 de5 wu2xian4 wang3luo4
sound/wifi_video | bell | 看完视频，就可以连接无线网络 | kan4wan2 shi4pin2, jiu4 ke3yi3 lian2jie1 wu2xian4 wang3luo4
sound/wifi_failed | low | 连接失败，请再试一次 | lian2jie1 shi1bai4, qing3 zai4 shi4 yi2ci4
sound/wifi_connected | coin | 无线网络连接成功 | wu2xian4 wang3luo4 lian2jie1 cheng2gong1
cell/neworder | bell | 您有新的订单，请及时处理 | nin2 you3 xin1 de5 ding4dan1, qing3 ji2shi2 chu3li3
cell/newguke | bell | 您有新顾客 | nin2 you3 xin1 gu4ke4
cell/dhshoptx | coin | 商品兑换成功，请注意查收 | shang1pin3 dui4huan4 cheng2gong1, qing3 zhu4yi4 cha2shou1
cell/tishoptz | coin | 商品提货成功，请注意查收 | shang1pin3 ti2huo4 cheng2gong1, qing3 zhu4yi4 cha2shou1
cell/xfjzz | coin | 消费金转账成功 | xiao1fei4jin1 zhuan3zhang4 cheng2gong1
cell/yuezz | coin | 余额转账成功 | yu2e2 zhuan3zhang4 cheng2gong1
cell/quxiaodingdan | low | 订单已取消 | ding4dan1 yi3 qu3xiao1
cell/shangjiasuccess | coin | 商品上架成功 | shang1pin3 shang4jia4 cheng2gong1
cell/jifengduihuan | coin | 操作成功 | cao1zuo4 cheng2gong1
cell/caigoukaishitixing | bell | 采购还没有开始，请八点准时来 | cai3gou4 hai2 mei2you3 kai1shi3, qing3 ba1dian3 zhun3shi2 lai2
cell/yuyuechenggong | coin | 预约成功，请准时来采购 | yu4yue1 cheng2gong1, qing3 zhun3shi2 lai2 cai3gou4
cell/caozuozm | bell | 欢迎参加会议 | huan1ying2 can1jia1 hui4yi4
cell/xiadanchenggong | coin | 下单成功，请及时付款 | xia4dan1 cheng2gong1, qing3 ji2shi2 fu4kuan3
cell/zaixianzhifusuccess | coin | 支付成功，可以加量上架了 | zhi1fu4 cheng2gong1, ke3yi3 jia1liang4 shang4jia4 le5
cell/xiawulingqu | bell | 下午再来领积分 | xia4wu3 zai4 lai2 ling3 ji1fen1
cell/xiawulinbutie | bell | 下午再来领补贴 | xia4wu3 zai4 lai2 ling3 bu3tie1
cell/mingtianlingqu | bell | 明天上午再来领积分 | ming2tian1 shang4wu3 zai4 lai2 ling3 ji1fen1
cell/mintianlinqubutie | bell | 明天上午再来领补贴 | ming2tian1 shang4wu3 zai4 lai2 ling3 bu3tie1
cell/wanyidianlinqu | bell | 晚一点再来领小程序积分 | wan3yi4dian3 zai4 lai2 ling3 xiao3cheng2xu4 ji1fen1
cell/qitajifeng | bell | 请领取其他积分 | qing3 ling3qu3 qi2ta1 ji1fen1
cell/lingqusuccess | coin | 本月积分领取成功 | ben3yue4 ji1fen1 ling3qu3 cheng2gong1
cell/lingquxiaofei | coin | 消费补贴领取成功 | xiao1fei4 bu3tie1 ling3qu3 cheng2gong1
cell/jijianbutie | coin | 恭喜您获得寄件补贴 | gong1xi3 nin2 huo4de2 ji4jian4 bu3tie1
cell/dianyinbutie | coin | 恭喜您获得电影补贴 | gong1xi3 nin2 huo4de2 dian4ying3 bu3tie1
cell/liandongbutie | coin | 恭喜您获得创业补贴 | gong1xi3 nin2 huo4de2 chuang4ye4 bu3tie1
cell/dachebutie | coin | 恭喜您获得打车补贴 | gong1xi3 nin2 huo4de2 da3che1 bu3tie1
cell/gouwujifen | coin | 恭喜您获得购物积分 | gong1xi3 nin2 huo4de2 gou4wu4 ji1fen1
cell/gouwubutie | coin | 恭喜您获得购物补贴 | gong1xi3 nin2 huo4de2 gou4wu4 bu3tie1
TABLE
}

# Two notes, the second sounding into the first: FILE FIRST SECOND
chime() {
  sox -n -r 22050 -c 1 "$1" synth 0.5 sine "$2" sine "$3" delay 0 0.09 fade h 0.004 0.5 0.42 remix 1,2 norm -9
}
chime "$work/coin.wav" 988 1319
chime "$work/bell.wav" 1047 784
chime "$work/low.wav" 587 440

# Pauses are cut short, and what is left is made equally loud in every clip: FILE SPEED PINYIN
say() {
  espeak-ng -v cmn-latn-pinyin+Annie -s "$2" -w "$work/voice.wav" "$3"
  sox "$work/voice.wav" "$work/trimmed.wav" highpass 150 \
    silence -l 1 0.01 0.4% -1 0.15 0.4% reverse silence 1 0.01 0.4% reverse
  level=$(sox "$work/trimmed.wav" -n silence 1 0.01 2% -1 0.01 2% stats 2>&1 | awk '/^RMS lev/ { print $4 }')
  sox "$work/trimmed.wav" "$1" gain -l "$(awk "BEGIN { print -17 - ($level) }")" fade 0.005 -0 0.03
}

while IFS='|' read -r file chime text pinyin; do
  file=${file// /} chime=${chime// /}
  mkdir -p "$(dirname "$file")"
  parts=() speed=130
  if [ "$chime" != - ]; then
    parts+=("$work/$chime.wav")
    speed=160
  fi
  if [ -n "${text// /}" ]; then
    say "$work/speech.wav" "$speed" "$pinyin"
    parts+=("$work/speech.wav")
  fi
  sox "${parts[@]}" -C 32 "$file.mp3"
done < <(clips | grep -- "${1:-}")
