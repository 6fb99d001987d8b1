; The curtain falls, and its weight lands.
; family effect

;          start  length  dB   hertz  ring  hard  glide
i "air"    0      0.26    -15  1500   0.2   0.2   450
i "skin"   0.24   0.45    -4   78     0.3   0.35
i "wood"   0.24   0.18    -10  190    0.12  0.4
i "chain"  0.25   0.15    -25  2300   0.05  40
