; A stilt scrapes three times, and the wick begins to roar.
; family effect
;            start  length  dB   hertz  ring   hard  glide
i "wood"     0      0.1     -10  330    0.06   0.7
i "air"      0      0.14    -15  1500   0.02   0.3   900
i "wood"     0.3    0.1     -9   370    0.06   0.7
i "air"      0.3    0.14    -14  1600   0.02   0.3   950
i "wood"     0.6    0.1     -8   415    0.06   0.7
i "air"      0.6    0.14    -13  1700   0.02   0.3   1000
i "air"      0.1    0.85    -13  220    0.75   0.3   480
