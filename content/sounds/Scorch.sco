; A gas ring catches: the click, the thump and the hiss.
; family effect

;            start  length  dB   hertz          ring   hard  glide
i "tick"     0      0.03    -14  3400           0.015  0.5
i "skin"     0.03   0.22    -10  92             0.16   0.1
i "air"      0.02   0.3     -7   260            0.04   0.3   620
i "air"      0.06   0.5     -20  2600           0.08   0.15  1900
