// The motifs of generated pictures. Each fits a 200 px square, has its baseline at y = 160 and takes one colour.

interface Motif {
  /** Keywords in a name that select this motif. */
  words: RegExp
  /** The hue of picture and motif; a colour word in the name overrides it. */
  hue: number
  /**
   * Returns bare SVG elements, so the caller supplies the svg element around them. Later elements
   * cover earlier ones; the order inside each string is therefore part of the drawing.
   */
  draw: (color: string, dark: string) => string
}

/** Words that imply a colour. */
export const hues: [words: RegExp, hue: number][] = [
  [/紫砂/, 14],
  [/草莓|番茄|苹果|樱桃|辣|红/, 4],
  [/桃|玫瑰|樱花|粉/, 345],
  [/橙|橘|柿|南瓜|胡萝卜/, 26],
  [/柚|柠檬|蜂蜜|玉米|芒果|金|黄(?!瓜)/, 44],
  [/青|绿|抹茶|猕猴桃|龙井|菠菜|黄瓜/, 110],
  [/蓝莓|葡萄|紫|茄/, 275],
  [/海|蓝|矿泉/, 205],
]

/**
 * Attributes, not an element: it is spliced into an open tag to make a pale highlight.
 */
const glass = 'fill="#fff" opacity=".35"'
const steam = `<g fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" opacity=".8">
<path d="M80 62q-8-10 0-20t0-20M102 62q-8-10 0-20t0-20M124 62q-8-10 0-20t0-20"/></g>`

/**
 * The patterns overlap, and special entries stand ahead of general ones: 羽绒服 before 服, 纸尿裤 before
 * 裤, 羽毛球 before 球, 蛋糕 before 蛋. A search that stops at the first match depends on this, so a new
 * entry belongs above any broader one.
 */
export const motifs: Motif[] = [
  {
    words: /羽绒服|棉服|大衣|风衣|外套|夹克/,
    hue: 235,
    // The quilting lines break off between x = 92 and 108, so that the zip at x = 100 stays
    // visible although it is drawn before them.
    draw: (color, dark) =>
      `<path d="M74 38h52l34 20 12 88h-30l-4-44v58H62v-58l-4 44H28l12-88z" fill="${color}"/><path d="M76 30h48l6 16-30 14-30-14z" fill="${dark}"/><path d="M100 58v102" stroke="${dark}" stroke-width="5"/><path d="M64 82h28m16 0h28M64 106h28m16 0h28M64 130h28m16 0h28M38 92h18m88 0h18M35 118h20m90 0h20" stroke="#fff" stroke-width="5" opacity=".5" stroke-linecap="round"/>`,
  },
  {
    words: /键盘/,
    hue: 215,
    // One dashed line makes a row of keys: six dashes of 13 and five gaps of 8.4 fill exactly the
    // 120 px, so the row ends on a whole key. The dark plate shows 8 px below the coloured one.
    draw: (color, dark) =>
      `<rect x="24" y="72" width="152" height="88" rx="14" fill="${dark}"/><rect x="24" y="66" width="152" height="86" rx="14" fill="${color}"/><path d="M40 86h120M40 106h120" stroke="#fff" stroke-width="13" stroke-dasharray="13 8.400"/><path d="M66 130h68" stroke="#fff" stroke-width="13" stroke-linecap="round"/>`,
  },
  {
    words: /眼镜/,
    hue: 25,
    // The bridge runs from x = 91 to 109 and so ends inside the thick rims, whose centre lines lie
    // at 93 and 107.
    draw: (color, dark) =>
      `<path d="M36 104l12-46m116 46l-12-46" stroke="${dark}" stroke-width="8" stroke-linecap="round"/><g fill="#fff" stroke="${color}" stroke-width="10"><circle cx="64" cy="116" r="29"/><circle cx="136" cy="116" r="29"/></g><path d="M91 108q9-8 18 0" fill="none" stroke="${dark}" stroke-width="8"/><path d="M52 122l16-18m56 18l16-18" stroke="${color}" stroke-width="5" opacity=".4" stroke-linecap="round"/>`,
  },
  {
    words: /骑行|自行车/,
    hue: 150,
    // `fill="none"` on the group is needed, as SVG would otherwise fill wheels and frame with
    // black. The wheels reach 128 + 28, and half the stroke brings them to the baseline.
    draw: (color, dark) =>
      `<g fill="none" stroke-width="8" stroke-linecap="round" stroke-linejoin="round"><g stroke="${dark}"><circle cx="54" cy="128" r="28"/><circle cx="146" cy="128" r="28"/></g><path d="M54 128l26-46h48l18 46M80 82l18 46H54m44 0l30-46" stroke="${color}"/><path d="M70 72h20m34 10l-5-18h17" stroke="${dark}"/></g>`,
  },
  {
    words: /袜/,
    hue: 150,
    // The cuff follows the leg and overlaps it by 6 px, standing out 4 px on either side, which
    // hides the leg's straight top edge.
    draw: (color, dark) =>
      `<path d="M84 44h48v54q0 10-8 17l-42 38q-14 12-29 1t-4-31l25-27q10-10 10-22z" fill="${color}"/><path d="M80 30h56v20H80z" fill="${dark}"/><path d="M84 64h48M84 76h48" stroke="#fff" stroke-width="5" opacity=".6"/><path d="M46 128q2 16 20 28" fill="none" stroke="#fff" stroke-width="7" opacity=".5" stroke-linecap="round"/>`,
  },
  {
    words: /拖把/,
    hue: 200,
    // The head covers the lower end of the handle. The strands are relative moves, each going back
    // up 9 px before the next stroke, so shifting the first one shifts them all.
    draw: (color, dark) =>
      `<path d="M134 22L106 134" stroke="${dark}" stroke-width="9" stroke-linecap="round"/><path d="M50 128h104l12 20H38z" fill="${color}"/><path d="M38 146h128v8q0 7-7 7H45q-7 0-7-7z" fill="#fff"/><path d="M56 149v9m16-9v9m16-9v9m16-9v9m16-9v9m16-9v9m12-9v9" stroke="${dark}" stroke-width="3" opacity=".35"/><path d="M60 136h50" stroke="#fff" stroke-width="5" opacity=".5" stroke-linecap="round"/>`,
  },
  {
    words: /凝珠|洗衣/,
    hue: 205,
    // One capsule is drawn and repeated twice by reference, 60 px lower and 34 px to either side.
    // The id counts for the whole document, so two of these pictures inlined in one page would
    // share it.
    draw: (color, dark) =>
      `<g id="pod"><rect x="70" y="42" width="60" height="56" rx="20" fill="#fff"/><path d="M76 70c0-16 8-22 24-22s24 6 24 22c-16 12-32-12-48 0z" fill="${color}"/><path d="M76 74c16-12 32 12 48 0-2 13-9 18-24 18s-22-5-24-18z" fill="${dark}" opacity=".75"/></g><use href="#pod" x="-34" y="60"/><use href="#pod" x="34" y="60"/>`,
  },
  {
    words: /纸尿裤|尿不湿/,
    hue: 195,
    // The body is white, so the given colour appears in the waistband and the heart. The
    // half-transparent tabs come after the body because they lie across its edges.
    draw: (color, dark) =>
      `<path d="M34 60h132v32q-34 4-38 38-2 28-28 28t-28-28q-4-34-38-38z" fill="#fff"/><path d="M34 60h132v14H34z" fill="${color}"/><path d="M28 62h20v24H28zm124 0h20v24h-20z" fill="${dark}" opacity=".6"/><path d="M84 104q8-12 16 0 8-12 16 0 2 12-16 24-18-12-16-24z" fill="${color}"/>`,
  },
  {
    words: /充电器|充电宝|插座/,
    hue: 215,
    // The prongs come first and run to y = 70, so the body, which begins at 64, hides their ends.
    draw: (color, dark) =>
      `<path d="M78 40h10v30H78zm34 0h10v30h-10z" fill="${dark}"/><rect x="54" y="64" width="92" height="94" rx="18" fill="${color}"/><path d="M106 80l-30 36h20l-4 28 32-38h-20z" fill="#fff"/>`,
  },
  {
    words: /瑜伽垫|地垫/,
    hue: 280,
    // The circle's diameter of 62 equals the height of the bar, which makes it read as the end of
    // the roll. The spiral is built of arcs with growing radii, from 7 to 21.
    draw: (color, dark) =>
      `<rect x="30" y="96" width="134" height="62" rx="30" fill="${color}"/><circle cx="134" cy="127" r="31" fill="${dark}"/><path d="M134 127a7 7 0 0 1 10 6 13 13 0 0 1-23 4 18 18 0 0 1 13-28 21 21 0 0 1 22 20" fill="none" stroke="#fff" stroke-width="4" opacity=".7"/><path d="M56 97v60m32-60v60" stroke="#fff" stroke-width="7" opacity=".6"/>`,
  },
  {
    words: /羽毛球/,
    hue: 150,
    // The cork is 52 px wide and closes with an arc of radius 26, a true half circle. It starts at
    // y = 118 and covers the lower edge of the feathers at 120.
    draw: (color, dark) =>
      `<path d="M52 36l16 4 14-8 18 7 18-7 14 8 16-4-24 84H76z" fill="#fff"/><path d="M68 40l18 78m14-79v79m32-78l-18 78M62 72h76M70 98h60" fill="none" stroke="${dark}" stroke-width="4" opacity=".45"/><path d="M74 118h52v14a26 26 0 0 1-52 0z" fill="${color}"/>`,
  },
  {
    words: /手环|手表/,
    hue: 230,
    // After `z` the pen is back at (78, 24), so the relative move puts the lower strap at (72,
    // 120). The case spans y = 52 to 132 and covers the inner ends of both straps.
    draw: (color, dark) =>
      `<path d="M78 24h44l6 40H72zm-6 96h56l-6 40H78z" fill="${color}"/><rect x="58" y="52" width="84" height="80" rx="20" fill="${dark}"/><rect x="67" y="61" width="66" height="62" rx="13" fill="#fff"/><path d="M74 94h14l8-16 10 28 7-12h13" fill="none" stroke="${color}" stroke-width="5" stroke-linecap="round" stroke-linejoin="round"/>`,
  },
  {
    words: /水壶|水杯|保温杯/,
    hue: 170,
    // The pale band spans x = 62 to 138, the full width of the body, so a change to the body's
    // width has to be made here too.
    draw: (color, dark) =>
      `<rect x="78" y="26" width="44" height="30" rx="8" fill="${dark}"/><path d="M72 54h56q10 8 10 20v72q0 14-14 14H76q-14 0-14-14V74q0-12 10-20z" fill="${color}"/><path d="M62 96h76v30H62z" fill="#fff" opacity=".75"/><path d="M76 70v14" stroke="#fff" stroke-width="6" opacity=".6" stroke-linecap="round"/>`,
  },
  {
    words: /吸尘器/,
    hue: 265,
    // The tube rises 96 px over 50 px across, an angle of about 27 degrees from upright; the tank
    // is rotated by the same amount to lie along it.
    draw: (color, dark) =>
      `<path d="M62 148l50-96" stroke="${dark}" stroke-width="10" stroke-linecap="round"/><path d="M116 36q40-4 30 42" fill="none" stroke="${dark}" stroke-width="9" stroke-linecap="round"/><rect x="92" y="36" width="40" height="70" rx="16" fill="${color}" transform="rotate(27 112 70)"/><path d="M34 142h66q6 0 6 6v12H28v-12q0-6 6-6z" fill="${color}"/><path d="M108 56l-14 28" stroke="#fff" stroke-width="6" opacity=".5" stroke-linecap="round"/>`,
  },
  {
    words: /拉杆箱|行李箱/,
    hue: 210,
    // Wheels and handle are drawn before the case, which hides the upper half of the wheels and
    // the feet of the handle.
    draw: (color, dark) =>
      `<path d="M80 62V28h40v34" fill="none" stroke="${dark}" stroke-width="7"/><circle cx="72" cy="154" r="7" fill="${dark}"/><circle cx="128" cy="154" r="7" fill="${dark}"/><rect x="52" y="58" width="96" height="94" rx="13" fill="${color}"/><path d="M76 70v70m24-70v70m24-70v70" stroke="#fff" stroke-width="5" opacity=".5" stroke-linecap="round"/>`,
  },
  {
    words: /项链|手链/,
    hue: 345,
    // Dashes of length 0 with round caps become dots as wide as the stroke, 14 px. Set 15.6 px
    // apart, they leave 1.6 px between the beads.
    draw: (color) =>
      `<path d="M46 40c0 62 24 84 54 84s54-22 54-84" fill="none" stroke="#fff" stroke-width="14" stroke-linecap="round" stroke-dasharray="0 15.600"/><path d="M100 118c12 14 15 20 15 27a15 15 0 0 1-30 0c0-7 3-13 15-27z" fill="${color}"/><path d="M93 144q0 8 7 9" fill="none" stroke="#fff" stroke-width="4" opacity=".6" stroke-linecap="round"/>`,
  },
  {
    words: /茶壶|紫砂壶/,
    hue: 14,
    // Spout and handle share one stroked path under the body, which covers their inner ends. The
    // `t` in the lid mirrors its first half around x = 98, where the knob sits.
    draw: (color, dark) =>
      `<path d="M56 104q-26-4-30-34m114 24q34-16 34 14 0 24-36 28" fill="none" stroke="${color}" stroke-width="11" stroke-linecap="round"/><path d="M52 92h92q10 66-30 66H82q-40 0-30-66z" fill="${color}"/><path d="M58 90q4-24 40-24t40 24z" fill="${dark}"/><circle cx="98" cy="60" r="9" fill="${dark}"/><path d="M66 108q-2 22 12 36" fill="none" stroke="#fff" stroke-width="6" opacity=".4" stroke-linecap="round"/>`,
  },
  {
    words: /音箱|音响/,
    hue: 215,
    // Both cones share x = 100. Their outer edges, at y = 72 and 80, leave 8 px of the box between
    // them, so neither radius has much room to grow.
    draw: (color, dark) =>
      `<rect x="54" y="30" width="92" height="130" rx="18" fill="${color}"/><circle cx="100" cy="112" r="32" fill="${dark}"/><circle cx="100" cy="112" r="15" fill="#fff" opacity=".8"/><circle cx="100" cy="58" r="14" fill="${dark}"/><circle cx="100" cy="58" r="5" fill="#fff" opacity=".8"/>`,
  },
  {
    words: /坚果|零食|核桃|干|瓜子|糖|巧克力/,
    hue: 24,
    // The nut has browns of its own and looks the same in any hue; the given colours go to the bag
    // and its two seams.
    draw: (color, dark) =>
      `<path d="M54 34h92l-4 12q10 50 4 100l4 14H50l4-14q-6-50 4-100z" fill="${color}"/><path d="M54 34h92l-4 12H58zM54 146h92l4 14H50z" fill="${dark}" opacity=".5"/><ellipse cx="100" cy="100" rx="34" ry="28" fill="#fff"/><path d="M84 104c0-16 10-22 16-22s16 6 16 22q-16 12-32 0z" fill="#c98a4b"/><path d="M100 82v28m-9-22q-2 10 0 19m18-19q2 10 0 19" fill="none" stroke="#8d5a2b" stroke-width="3"/>`,
  },
  {
    words: /贴|二维码|挪车|WiFi|牌/i,
    hue: 215,
    // Each corner mark is three nested squares of 24, 12 and 6 px, inset by 6 and then 3 px. The
    // group is turned as a whole about the centre of the square, so all coordinates can stay
    // upright.
    draw: (
      color,
      dark,
    ) => `<g transform="rotate(-5 100 100)"><rect x="52" y="38" width="96" height="120" rx="12" fill="#fff"/>
<path d="M52 50a12 12 0 0 1 12-12h72a12 12 0 0 1 12 12v16H52z" fill="${color}"/>
<path fill="${dark}" d="M66 80h24v24H66zm44 0h24v24h-24zM66 122h24v24H66zm44 0h10v10h-10zm14 14h10v10h-10zm0-14h10v6h-10zm-14 18h8v6h-8zM96 84h8v10h-8zm0 20h8v14h-8zm14 4h20v8h-20z"/>
<path fill="#fff" d="M72 86h12v12H72zm44 0h12v12h-12zM72 128h12v12H72z"/><path fill="${color}" d="M75 89h6v6h-6zm44 0h6v6h-6zM75 131h6v6h-6z"/></g>`,
  },
  {
    words: /蛋糕|面包|糕|饼|酥|点心|甜/,
    hue: 28,
    // Cake and icing keep their cream tones, while the filling and the cherry take the colour. The
    // plate is drawn first, so that the cake, ending at y = 155, stands on it.
    draw: (
      color,
      dark,
    ) => `<ellipse cx="100" cy="156" rx="66" ry="9" fill="#fff"/><path d="M50 104h100v42q0 9-9 9H59q-9 0-9-9z" fill="#f7d9a8"/>
<path d="M50 122h100v12H50z" fill="${color}"/><path d="M46 98q0-18 18-18h72q18 0 18 18v8q0 9-8 9t-8-9q0-5-5-5t-5 5v10q0 8-8 8t-8-8v-8q0-5-5-5t-5 5v2q0 8-8 8t-8-8v-4q0-5-5-5t-5 5v12q0 8-8 8t-8-8v-10q0-4-4-4t-4 4q0 6-6 6t-4-10z" fill="#fff"/>
<circle cx="100" cy="66" r="15" fill="${color}"/><circle cx="95" cy="61" r="4" ${glass}/><path d="M100 52q2-14 16-18" fill="none" stroke="${dark}" stroke-width="4" stroke-linecap="round"/>`,
  },
  {
    words: /蛋|鸡/,
    hue: 40,
    // The eggs come before the basket, whose front starts at y = 112 and hides their lower ends at
    // 131 and 134. Their shell tones are fixed; the colour belongs to the basket.
    draw: (
      color,
      dark,
    ) => `<path d="M74 50c18 0 30 28 30 50s-12 34-30 34-30-12-30-34 12-50 30-50z" fill="#f3c9a0"/><path d="M126 50c18 0 30 28 30 50s-12 34-30 34-30-12-30-34 12-50 30-50z" fill="#eab98b"/>
<path d="M100 40c20 0 33 30 33 54s-13 37-33 37-33-13-33-37 13-54 33-54z" fill="#fbe3c8"/><ellipse cx="88" cy="74" rx="6" ry="14" ${glass} transform="rotate(18 88 74)"/>
<path d="M34 112h132l-12 38q-3 10-14 10H60q-11 0-14-10z" fill="${color}"/><path d="M40 124h120M45 140h110" stroke="${dark}" stroke-width="4" opacity=".35"/><path d="M62 114l-8 44M86 114l-3 46M114 114l3 46M138 114l8 44" stroke="${dark}" stroke-width="4" opacity=".35"/>`,
  },
  {
    words: /馄饨|面条|拉面|米线|粉丝|汤|粥|饭|火锅|套餐饭|炒|菜单|煲|速食/,
    hue: 14,
    // The upper edge of the bowl dips to y = 114 in the middle, just under the rim ellipse, which
    // ends at 112, so the soup stays in view. The chopsticks come last and lie over everything.
    draw: (
      color,
      dark,
    ) => `${steam}<ellipse cx="100" cy="92" rx="68" ry="20" fill="#fff"/><ellipse cx="100" cy="92" rx="58" ry="14" fill="#f6c26b"/>
<circle cx="78" cy="90" r="9" fill="#fff3df"/><circle cx="104" cy="96" r="10" fill="#fff3df"/><circle cx="126" cy="89" r="8" fill="#fff3df"/><path d="M88 84l6 3m20-4l7 2m-26 18l5-4" stroke="#4f9d4a" stroke-width="4" stroke-linecap="round"/>
<path d="M32 94c0 40 28 62 48 64h40c20-2 48-24 48-64-10 14-40 20-68 20s-58-6-68-20z" fill="${color}"/><path d="M48 124c10 20 24 28 34 30" fill="none" stroke="#fff" stroke-width="5" opacity=".4" stroke-linecap="round"/><path d="M140 82l36-50m-26 54l36-46" stroke="${dark}" stroke-width="5" stroke-linecap="round"/>`,
  },
  {
    words: /鱼|虾|蟹|三白|水产/,
    hue: 200,
    // The pupil sits 2 px left of the centre of the eye, towards the head, so the fish looks the
    // way it swims.
    draw: (color, dark) =>
      `<ellipse cx="100" cy="150" rx="78" ry="12" fill="#fff"/><path d="M24 104q34-46 84-42 26 2 42 24l28-20q-8 34 0 68l-28-20q-18 26-46 28-52 2-80-38z" fill="${color}"/><path d="M92 64q16-22 40-22-4 16 0 32z" fill="${dark}"/><path d="M72 76q14 28 0 56m26-44q8 14 0 28m22-28q8 14 0 28" fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" opacity=".65"/><circle cx="50" cy="98" r="8" fill="#fff"/><circle cx="48" cy="98" r="4" fill="${dark}"/>`,
  },
  {
    words: /肉|排骨/,
    hue: 356,
    // The coloured flesh starts 10 px inside the white shape, which leaves that shape visible
    // around it as a rim of fat.
    draw: (color, dark) =>
      `<ellipse cx="100" cy="148" rx="80" ry="13" fill="#fff"/><path d="M34 104c0-40 38-62 76-56 36 6 62 26 58 54-4 26-30 18-48 30-16 10-30 16-50 12-22-4-36-18-36-40z" fill="#fff"/><path d="M44 104c0-32 32-52 64-47 30 5 53 22 50 44-3 18-25 12-44 24-14 9-26 13-42 10-17-3-28-14-28-31z" fill="${color}"/><circle cx="74" cy="98" r="15" fill="#fff"/><circle cx="74" cy="98" r="7" fill="${dark}" opacity=".45"/><path d="M100 76q22 0 36 14m-34 8q14 0 24 8" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".6"/>`,
  },
  {
    words: /茶|咖啡|豆浆/,
    hue: 130,
    // The rim's radius of 52 is half the cup's width of 104, so both edges meet. The handle starts
    // at x = 136, under the cup's edge at 148, and shows no seam.
    draw: (
      color,
      dark,
    ) => `${steam}<ellipse cx="96" cy="154" rx="68" ry="10" fill="#fff"/><path d="M136 92h14q18 0 18 18t-22 20h-14" fill="none" stroke="${color}" stroke-width="9"/>
<path d="M44 78h104v30q0 42-34 42H78q-34 0-34-42z" fill="${color}"/><ellipse cx="96" cy="78" rx="52" ry="12" fill="#fff"/><ellipse cx="96" cy="79" rx="43" ry="8" fill="${dark}" opacity=".75"/><path d="M56 98q0 30 18 42" fill="none" stroke="#fff" stroke-width="6" opacity=".4" stroke-linecap="round"/>`,
  },
  {
    words: /牛奶|酸奶|乳品|奶粉|奶瓶/,
    hue: 205,
    // `t` mirrors the curve before it: the wave rises over the first 40 px and dips over the next
    // 40. The coloured part repeats the rounded bottom of the white carton, and the two must
    // change together.
    draw: (color, dark) =>
      `<path d="M60 76l16-32h48l16 32z" fill="${color}"/><rect x="72" y="28" width="56" height="18" rx="5" fill="${dark}"/><path d="M60 76h80v76q0 8-8 8H68q-8 0-8-8z" fill="#fff"/><path d="M60 116q20-16 40 0t40 0v36q0 8-8 8H68q-8 0-8-8z" fill="${color}"/><path d="M74 92h30" stroke="${dark}" stroke-width="6" stroke-linecap="round" opacity=".6"/>`,
  },
  {
    words: /饮|汁|酒|油|酱|醋|蜜|矿泉|(?<![香发])水$|澄露/,
    hue: 200,
    // The lookbehind in the pattern keeps a name such as 香水 from matching by its last character
    // alone. In the drawing, the white label is exactly as wide as the bottle, from x = 64 to 136.
    draw: (
      color,
      dark,
    ) => `<path d="M86 30h28v22q0 8 8 16 14 13 14 32v46q0 14-14 14H78q-14 0-14-14v-46q0-19 14-32 8-8 8-16z" fill="${color}"/><rect x="82" y="22" width="36" height="16" rx="5" fill="${dark}"/>
<path d="M64 104h72v34H64z" fill="#fff"/><path d="M100 110c7 8 9 11 9 15a9 9 0 0 1-18 0c0-4 2-7 9-15z" fill="${color}"/><path d="M76 84q4-8 10-14" fill="none" stroke="#fff" stroke-width="6" opacity=".55" stroke-linecap="round"/>`,
  },
  {
    words: /米|面粉|粮|燕麦|杂粮|豆/,
    hue: 36,
    // The grains are pairs at x = 90 and 110, each turned 35 degrees about its own centre in
    // opposite directions. The sack keeps its paper tones, and the round label takes the colour.
    draw: (
      color,
      dark,
    ) => `<path d="M62 58q38 12 76 0 24 46 18 88-2 14-16 14H60q-14 0-16-14-6-42 18-88z" fill="#f4e3c3"/><path d="M66 36q34 14 68 0l6 22q-40 14-80 0z" fill="#e8cf9f"/><path d="M58 58q42 14 84 0" fill="none" stroke="${color}" stroke-width="8" stroke-linecap="round"/>
<circle cx="100" cy="112" r="29" fill="${color}"/><g fill="#fff"><path d="M100 132V96" stroke="#fff" stroke-width="4"/><ellipse cx="100" cy="92" rx="5" ry="9"/><ellipse cx="90" cy="104" rx="4" ry="8" transform="rotate(-35 90 104)"/><ellipse cx="110" cy="104" rx="4" ry="8" transform="rotate(35 110 104)"/><ellipse cx="90" cy="119" rx="4" ry="8" transform="rotate(-35 90 119)"/><ellipse cx="110" cy="119" rx="4" ry="8" transform="rotate(35 110 119)"/></g><path d="M60 90q-8 26-5 50" fill="none" stroke="${dark}" stroke-width="4" opacity=".15"/>`,
  },
  {
    words: /菜|萝卜|笋|瓜|茄|玉米|土豆|蘑菇|蔬/,
    hue: 100,
    // Takes no dark shade, because the leaves keep their own green in any hue. The body narrows to
    // a point at x = 100 on the baseline.
    draw: (
      color,
    ) => `<path d="M92 70c-30-30-50-14-42 8M104 68c-8-44 22-50 26-26M110 74c30-34 52-18 40 6" fill="none" stroke="#58b368" stroke-width="15" stroke-linecap="round"/>
<path d="M66 82q34-18 68 0 8 40-34 78-42-38-34-78z" fill="${color}"/><path d="M76 98h22m8 16h20m-42 10h18" stroke="#fff" stroke-width="5" stroke-linecap="round" opacity=".5"/>`,
  },
  {
    words: /桃/,
    hue: 345,
    // The leaf is a fixed green, so that a fruit of any hue still looks like one. The crease is
    // the dark shade at low opacity and stays softer than the stem.
    draw: (color, dark) =>
      `<path d="M100 58C82 36 40 46 40 94c0 36 34 60 60 66 26-6 60-30 60-66 0-48-42-58-60-36z" fill="${color}"/><path d="M100 58q-16 34 2 78" fill="none" stroke="${dark}" stroke-width="5" opacity=".4" stroke-linecap="round"/><path d="M100 58V34" stroke="${dark}" stroke-width="6" stroke-linecap="round"/><path d="M102 50c10-24 36-30 56-18-8 22-34 32-56 18z" fill="#5cb85c"/><path d="M54 92q2-20 16-26" fill="none" stroke="#fff" stroke-width="8" opacity=".5" stroke-linecap="round"/>`,
  },
  {
    words: /果|橙|橘|柚|梨|莓|柿|荔枝|葡萄|芒|柠檬/,
    hue: 40,
    // In the slice, a coloured disc of radius 28 on a white one of 34 leaves a rind of 6 px. Its
    // four lines are diameters: 56 px straight, and 40 by 40 px on the diagonals, about 56.6.
    draw: (
      color,
      dark,
    ) => `<circle cx="88" cy="106" r="52" fill="${color}"/><path d="M60 92q4-20 22-26" fill="none" stroke="#fff" stroke-width="8" opacity=".5" stroke-linecap="round"/><path d="M88 56q-2-14 8-24" fill="none" stroke="${dark}" stroke-width="6" stroke-linecap="round"/><path d="M92 48c8-22 32-28 50-18-8 20-30 28-50 18z" fill="#5cb85c"/>
<circle cx="136" cy="128" r="34" fill="#fff"/><circle cx="136" cy="128" r="28" fill="${color}" opacity=".55"/><path d="M136 100v56M108 128h56M116 108l40 40m0-40l-40 40" stroke="#fff" stroke-width="4"/>`,
  },
  {
    words: /衣|衫|T恤|服|套装|文胸|男装|童装|帽/,
    hue: 220,
    // The neckline dips to y = 54 and the collar stroke to 62, so the collar lies on the cloth and
    // not in the opening.
    draw: (color, dark) =>
      `<path d="M72 38l-42 26 16 32 16-8v66q0 6 6 6h64q6 0 6-6V88l16 8 16-32-42-26q-8 16-28 16T72 38z" fill="${color}"/><path d="M72 38q8 24 28 24t28-24" fill="none" stroke="${dark}" stroke-width="6"/><path d="M84 100q8-12 16 0 8-12 16 0 2 12-16 24-18-12-16-24z" fill="#fff" opacity=".85"/>`,
  },
  {
    words: /鞋|靴/,
    hue: 190,
    // The sole starts at y = 136 and covers the last 4 px of the upper. Each lace begins 10 px to
    // the right of the one before, following the slope of the shoe.
    draw: (color, dark) =>
      `<path d="M34 84q20 12 38-14l10-12 34 40q10 10 34 14 22 4 22 28H34z" fill="${color}"/><path d="M30 136h144q0 18-14 18H42q-12 0-12-18z" fill="#fff"/><path d="M84 78l14-8m-4 20l14-9m-4 20l14-9" stroke="#fff" stroke-width="6" stroke-linecap="round"/><path d="M38 98q14 6 28-6" fill="none" stroke="${dark}" stroke-width="5" stroke-linecap="round" opacity=".5"/>`,
  },
  {
    words: /霜|面膜|洗|沐浴|护肤|精华|乳|粉底|美妆|牙|香|防晒|清洁|消毒/,
    hue: 325,
    // Bottle and jar both end at y = 160, so they stand on one line. The lid juts out 4 px on
    // either side of the jar.
    draw: (color, dark) =>
      `<path d="M60 66h44q8 0 8 8v76q0 10-10 10H62q-10 0-10-10V74q0-8 8-8z" fill="${color}"/><path d="M70 52h24v14H70z" fill="${dark}"/><path d="M78 52V40h28q10 0 10 10" fill="none" stroke="${dark}" stroke-width="8" stroke-linecap="round"/><rect x="60" y="92" width="44" height="40" rx="4" fill="#fff"/><path d="M70 104h24m-20 10h16" stroke="${color}" stroke-width="5" stroke-linecap="round"/><rect x="118" y="112" width="46" height="48" rx="8" fill="#fff"/><rect x="114" y="100" width="54" height="20" rx="6" fill="${color}"/><path d="M62 78v6" stroke="#fff" stroke-width="5" stroke-linecap="round" opacity=".6"/>`,
  },
  {
    words: /巾|被|枕|床|毯|四件套|抹布|家纺|纸/,
    hue: 175,
    // The three layers are 30 to 32 px high, and each starts where the one above it ends. The
    // white outline inherited from the group keeps them apart.
    draw: (color, dark) =>
      `<g stroke="#fff" stroke-width="3"><rect x="38" y="126" width="124" height="32" rx="15" fill="${color}"/><rect x="44" y="96" width="112" height="30" rx="14" fill="#fff"/><rect x="40" y="66" width="120" height="30" rx="14" fill="${color}"/></g><path d="M150 142H62M148 111H66M150 81H62" stroke="${dark}" stroke-width="4" opacity=".3" stroke-linecap="round"/><path d="M100 62c-20-2-26-18-18-30 12 2 18 14 18 30zm0 0c20-2 26-18 18-30-12 2-18 14-18 30z" fill="#6dbf7b"/>`,
  },
  {
    words: /手机|平板|电脑|相机|电视|话费/,
    hue: 230,
    // The screen is inset by 6 px on every side, 76 by 134 against 64 by 122, so a change to one
    // rectangle needs the same change in the other.
    draw: (color, dark) =>
      `<rect x="62" y="26" width="76" height="134" rx="15" fill="${dark}"/><rect x="68" y="32" width="64" height="122" rx="10" fill="${color}"/><circle cx="116" cy="66" r="26" fill="#fff" opacity=".3"/><circle cx="84" cy="118" r="34" fill="#fff" opacity=".22"/><rect x="88" y="38" width="24" height="7" rx="3.5" fill="${dark}"/>`,
  },
  {
    words: /耳机|数码/,
    hue: 250,
    // The band is a half circle: its radius of 58 is half the distance from x = 42 to 158. It ends
    // at y = 120, behind the cups that begin at 104.
    draw: (color, dark) =>
      `<path d="M42 120V98a58 58 0 0 1 116 0v22" fill="none" stroke="${dark}" stroke-width="11" stroke-linecap="round"/><rect x="32" y="104" width="34" height="54" rx="15" fill="${color}"/><rect x="134" y="104" width="34" height="54" rx="15" fill="${color}"/><path d="M42 118v18m102-18v18" stroke="#fff" stroke-width="5" stroke-linecap="round" opacity=".5"/>`,
  },
  {
    words: /锅|壶|碗|盘|刀|厨|杯|餐具|保温/,
    hue: 10,
    // The dark bar comes after pot and lid, because it covers the seam where both meet at y = 88.
    // The side handles start at the pot's edges, x = 38 and 162.
    draw: (color, dark) =>
      `<path d="M38 96H22m140 0h16" stroke="${dark}" stroke-width="11" stroke-linecap="round"/><path d="M38 88h124v46q0 26-26 26H64q-26 0-26-26z" fill="${color}"/><path d="M36 88q4-32 64-32t64 32z" fill="#fff"/><rect x="32" y="82" width="136" height="11" rx="5.5" fill="${dark}"/><circle cx="100" cy="49" r="9" fill="${dark}"/><path d="M54 106v26q2 12 12 14" fill="none" stroke="#fff" stroke-width="6" opacity=".4" stroke-linecap="round"/>`,
  },
  {
    words: /灯|椅|桌|沙发|柜|家具|家居/,
    hue: 48,
    // The cone of light is drawn before the pole and the foot; after them, its white would make
    // both look pale.
    draw: (color, dark) =>
      `<path d="M72 32h56l26 56H46z" fill="${color}"/><path d="M60 88h80l22 72H38z" fill="#fff" opacity=".35"/><path d="M100 88v60" stroke="${dark}" stroke-width="7"/><ellipse cx="100" cy="153" rx="32" ry="8" fill="${dark}"/><path d="M80 42L66 76" stroke="#fff" stroke-width="6" opacity=".5" stroke-linecap="round"/>`,
  },
  {
    words: /玩具|熊|宝宝|儿童|积木|婴/,
    hue: 30,
    // Painted from back to front: ears, body, head, muzzle, then eyes and nose. Moving the head
    // further down the string would cover the face.
    draw: (color, dark) =>
      `<circle cx="64" cy="50" r="19" fill="${color}"/><circle cx="136" cy="50" r="19" fill="${color}"/><circle cx="64" cy="50" r="9" fill="#fff" opacity=".6"/><circle cx="136" cy="50" r="9" fill="#fff" opacity=".6"/><ellipse cx="100" cy="142" rx="48" ry="26" fill="${color}"/><ellipse cx="100" cy="84" rx="52" ry="46" fill="${color}"/><ellipse cx="100" cy="100" rx="24" ry="18" fill="#fff"/><circle cx="80" cy="78" r="5" fill="${dark}"/><circle cx="120" cy="78" r="5" fill="${dark}"/><ellipse cx="100" cy="94" rx="7" ry="5" fill="${dark}"/><path d="M92 104q8 7 16 0" fill="none" stroke="${dark}" stroke-width="3.5" stroke-linecap="round"/>`,
  },
  {
    words: /宠|猫|狗|犬|羊|养殖/,
    hue: 20,
    // The toes are mirrored about x = 100, and each one turns about its own centre, by 24 degrees
    // outside and 8 inside. The fill is inherited from the group, so one place sets the colour.
    draw: (color) =>
      `<g fill="${color}"><ellipse cx="52" cy="88" rx="15" ry="20" transform="rotate(-24 52 88)"/><ellipse cx="82" cy="58" rx="15" ry="21" transform="rotate(-8 82 58)"/><ellipse cx="118" cy="58" rx="15" ry="21" transform="rotate(8 118 58)"/><ellipse cx="148" cy="88" rx="15" ry="20" transform="rotate(24 148 88)"/><path d="M100 92c20 0 42 24 42 44 0 14-10 22-22 22-8 0-12-4-20-4s-12 4-20 4c-12 0-22-8-22-22 0-20 22-44 42-44z"/></g><path d="M76 122q6-12 16-17" fill="none" stroke="#fff" stroke-width="7" opacity=".5" stroke-linecap="round"/>`,
  },
  {
    words: /花|植|盆栽|苗|种子/,
    hue: 340,
    // The five petals sit about 19 px around (100, 52), and the yellow centre drawn after them
    // hides where they meet. Only the petals take the colour.
    draw: (color) =>
      `<path d="M100 108V70" stroke="#4f9d4a" stroke-width="6"/><path d="M100 104c-26 2-38-12-38-26 20-2 36 8 38 26zm0 0c26 2 38-12 38-26-20-2-36 8-38 26z" fill="#6dbf7b"/><g fill="${color}"><circle cx="100" cy="32" r="13"/><circle cx="118" cy="46" r="13"/><circle cx="111" cy="67" r="13"/><circle cx="89" cy="67" r="13"/><circle cx="82" cy="46" r="13"/></g><circle cx="100" cy="52" r="11" fill="#ffd75e"/><path d="M62 106h76l-10 48q-2 6-8 6H80q-6 0-8-6z" fill="#d98a5f"/><rect x="56" y="102" width="88" height="14" rx="6" fill="#e59b70"/>`,
  },
  {
    words: /书|笔|绘本|文具|文学/,
    hue: 210,
    // In the middle book, cover and pages both end at x = 160, so the white reaches the edge and
    // the book looks open on that side. Only the top book is rotated, about a point within it.
    draw: (color, dark) =>
      `<rect x="40" y="132" width="120" height="26" rx="5" fill="${dark}"/><rect x="52" y="136" width="104" height="18" fill="#fff"/><rect x="48" y="104" width="112" height="28" rx="5" fill="${color}"/><rect x="60" y="109" width="100" height="18" fill="#fff"/><g transform="rotate(-9 100 66)"><rect x="44" y="52" width="108" height="40" rx="5" fill="#ffb648"/><path d="M62 64h52m-52 14h34" stroke="#fff" stroke-width="6" stroke-linecap="round"/></g>`,
  },
  {
    words: /快递|寄|箱|收纳|货运/,
    hue: 30,
    // The first path is the outline of the whole box; the darker right side and the lighter top
    // are laid over it, and what remains is the left side. The given colour goes to the tape.
    draw: (color, dark) =>
      `<path d="M100 34l64 28v68l-64 32-64-32V62z" fill="#dba66a"/><path d="M100 92l64-30v68l-64 32z" fill="#c18b4f"/><path d="M100 34l64 28-64 30-64-30z" fill="#efc48e"/><path d="M66 48l64 30v24l14-7V72L82 41z" fill="${color}"/><path d="M48 112l22 11m-22 3l14 7" stroke="${dark}" stroke-width="5" stroke-linecap="round"/>`,
  },
  {
    words: /裙|女装/,
    hue: 335,
    // The belt is 40 px wide at the top against a waist of 36, so it hides the corner where bodice
    // and skirt meet at y = 94.
    draw: (color, dark) =>
      `<path d="M78 30v14q0 10-8 18l12 32-38 62q56 12 112 0l-38-62 12-32q-8-8-8-18V30h-8q-2 18-14 18T86 30z" fill="${color}"/><path d="M80 92h40l3 9H77z" fill="${dark}"/>
<path d="M84 112l-14 40m30-40v44m16-44l14 40" stroke="#fff" stroke-width="4" opacity=".4" stroke-linecap="round"/>`,
  },
  {
    words: /裤/,
    hue: 218,
    // The legs part at y = 84, and the fly line stops at 80 so that it doesn't run out into the
    // gap.
    draw: (color, dark) =>
      `<path d="M62 34h76l14 124h-38l-14-74-14 74H48z" fill="${color}"/><path d="M62 34h76l2 15H60z" fill="${dark}"/><path d="M100 50v30M66 60q2 14 18 14m50-14q-2 14-18 14" fill="none" stroke="#fff" stroke-width="4" opacity=".5" stroke-linecap="round"/>`,
  },
  {
    words: /(?<!礼)包/,
    hue: 32,
    // The lookbehind rejects a 包 that directly follows 礼, so 礼包 alone brings no bag. The handle
    // ends at y = 74, hidden by the body that starts at 70.
    draw: (color, dark) =>
      `<path d="M70 74V56a30 30 0 0 1 60 0v18" fill="none" stroke="${dark}" stroke-width="9"/><path d="M46 70h108q6 0 7 7l7 70q1 12-11 12H43q-12 0-11-12l7-70q1-7 7-7z" fill="${color}"/><path d="M38 84h124l2 20q-64 28-128 0z" fill="#fff" opacity=".3"/><rect x="88" y="102" width="24" height="24" rx="6" fill="#ffd75e"/>`,
  },
  {
    words: /伞/,
    hue: 200,
    // The canopy is an arc of radius 72 over 144 px, closed by six scallops of 24 px each. Another
    // number of scallops needs another width, or the path no longer ends at its start.
    draw: (color, dark) =>
      `<path d="M100 40v96q0 18 16 18t16-16" fill="none" stroke="${dark}" stroke-width="7" stroke-linecap="round"/><path d="M28 104a72 72 0 0 1 144 0q-12-12-24 0-12-12-24 0-12-12-24 0-12-12-24 0-12-12-24 0-12-12-24 0z" fill="${color}"/><path d="M100 32q-24 26-24 68m24-68q24 26 24 68" fill="none" stroke="#fff" stroke-width="4" opacity=".5"/>`,
  },
  {
    words: /球|运动|瑜伽|跑步|健身/,
    hue: 22,
    // The straight seams are 122 px long, twice the radius of 61. The curved ones begin and end 43
    // px across and 43 px up or down from the centre, about 60.8 px away, which is on the rim.
    draw: (color, dark) =>
      `<circle cx="100" cy="98" r="61" fill="${color}"/><path d="M100 37v122M39 98h122M57 55q34 43 0 86M143 55q-34 43 0 86" fill="none" stroke="${dark}" stroke-width="5"/><path d="M66 62q8-8 18-11" stroke="#fff" stroke-width="7" fill="none" opacity=".6" stroke-linecap="round"/>`,
  },
  {
    words: /帐篷|户外|露营|登山/,
    hue: 150,
    // The entrance is 60 px wide at the ground. The pale flap laid over it covers the left 22 px
    // and leaves the dark opening from x = 92 to 130.
    draw: (color, dark) =>
      `<circle cx="146" cy="50" r="17" fill="#ffd75e"/><path d="M92 48l76 110H24z" fill="${color}"/><path d="M92 48L24 158h32z" fill="${dark}" opacity=".45"/><path d="M96 86l34 72H70z" fill="${dark}"/><path d="M96 86l-4 72H70z" fill="#fff" opacity=".7"/>`,
  },
  {
    words: /首饰|戒指|珠宝|配饰/,
    hue: 195,
    // The band stays gold, and only the stone takes the colour. The stone is drawn after the band
    // because its tip, at y = 68, reaches down over it.
    draw: (color, dark) =>
      `<circle cx="100" cy="110" r="45" fill="none" stroke="#f4c95d" stroke-width="12"/><path d="M100 68L70 40l12-16h36l12 16z" fill="${color}"/><path d="M70 40h60M90 24l-6 16 16 28 16-28-6-16" fill="none" stroke="#fff" stroke-width="3" opacity=".8"/><path d="M66 116q2 18 16 26" fill="none" stroke="#fff" stroke-width="4" opacity=".7" stroke-linecap="round"/><path d="M100 68L70 40h14z" fill="${dark}" opacity=".25"/>`,
  },
  {
    words: /吹风机|家电|电器|风扇/,
    hue: 265,
    // The handle starts at y = 96, exactly where the barrel ends, so the two have to be moved
    // together. The round housing comes later and laps over the handle's upper corner.
    draw: (color, dark) =>
      `<path d="M94 96l-10 58q-1 6 5 6h16q6 0 6-6l4-56z" fill="${dark}"/><path d="M84 44h70q10 0 10 10v32q0 10-10 10H84z" fill="${color}"/><circle cx="78" cy="70" r="37" fill="${color}"/><circle cx="78" cy="70" r="22" fill="#fff" opacity=".5"/><path d="M64 62h28m-28 8h28m-28 8h28" stroke="${dark}" stroke-width="4" stroke-linecap="round"/><path d="M174 56h12m-12 14h18m-18 14h12" stroke="#fff" stroke-width="5" stroke-linecap="round"/>`,
  },
  {
    words: /琴|吉他|里里|乐器/,
    hue: 28,
    // Drawn upright and then turned 32 degrees as a group, which keeps neck, hole and strings on x
    // = 100. The strings come last, as they cross the hole and end just above the bridge.
    draw: (color, dark) =>
      `<g transform="rotate(32 100 100)"><rect x="93" y="14" width="14" height="74" fill="${dark}"/><rect x="87" y="6" width="26" height="18" rx="4" fill="${dark}"/><path d="M100 70c22 0 28 10 25 24-2 9 11 14 11 32 0 24-16 36-36 36s-36-12-36-36c0-18 13-23 11-32-3-14 3-24 25-24z" fill="${color}"/><circle cx="100" cy="112" r="13" fill="${dark}"/><path d="M86 142h28" stroke="${dark}" stroke-width="6" stroke-linecap="round"/><path d="M97 24v116m6-116v116" stroke="#fff" stroke-width="1.500"/></g>`,
  },
  {
    words: /车载|汽车|充气泵|内饰/,
    hue: 2,
    // The first window ends at x = 97 and the second starts at 105; the body shows through between
    // them as an 8 px pillar. The wheels lie over the lower edge of the body.
    draw: (color, dark) =>
      `<path d="M54 82l16-32q4-8 14-8h36q10 0 16 8l18 32 18 6q8 3 8 12v30q0 8-8 8H30q-8 0-8-8v-28q0-9 8-12z" fill="${color}"/><path d="M68 80l11-22q2-4 7-4h11v26zm37 0V54h14q5 0 8 4l13 22z" fill="#fff" opacity=".85"/><circle cx="60" cy="138" r="20" fill="${dark}"/><circle cx="142" cy="138" r="20" fill="${dark}"/><circle cx="60" cy="138" r="9" fill="#fff"/><circle cx="142" cy="138" r="9" fill="#fff"/><path d="M168 104h10" stroke="#ffd75e" stroke-width="8" stroke-linecap="round"/>`,
  },
  {
    words: /口红|彩妆/,
    hue: 350,
    // Each part covers the foot of the one before: the sleeve starts at y = 78 over a stick that
    // ends at 84, and the case at 102 over a sleeve that ends at 104.
    draw: (color, dark) =>
      `<path d="M84 84V50q2-14 32-22v56z" fill="${color}"/><rect x="80" y="78" width="40" height="26" fill="#f4c95d"/><rect x="72" y="102" width="56" height="58" rx="6" fill="${dark}"/><path d="M82 112v36" stroke="#fff" stroke-width="5" opacity=".4" stroke-linecap="round"/><path d="M92 54v24" stroke="#fff" stroke-width="5" opacity=".5" stroke-linecap="round"/>`,
  },
]

/** The fallback: a gift box. */
export const present: Motif = {
  words: /./,
  hue: 6,
  // The pattern above accepts any name with an ordinary character in it, but not an empty one. The
  // lid overlaps the box by 6 px and juts out 8 px on each side; after `z` the pen is back at the
  // knot, where the second loop starts.
  draw: (color, dark) =>
    `<rect x="46" y="90" width="108" height="70" rx="7" fill="${color}"/><rect x="38" y="68" width="124" height="28" rx="7" fill="${dark}"/><path d="M90 68h20v92H90z" fill="#ffd75e"/><path d="M100 66c-10-34-50-34-46-12 2 12 26 14 46 12zm0 0c10-34 50-34 46-12-2 12-26 14-46 12z" fill="none" stroke="#ffd75e" stroke-width="10" stroke-linejoin="round"/><path d="M58 104v40" stroke="#fff" stroke-width="6" opacity=".4" stroke-linecap="round"/>`,
}
