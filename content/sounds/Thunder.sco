; A small bolt, dry as a snapped slat.
; family pickup
; takes 3

;            start  length  dB   hertz                ring   hard  glide
i "wood"     0      0.08    -9   [330+40*$TAKE.]      0.04   1
i "air"      0      0.12    -12  [2600+300*$TAKE.]    0.004  0.2   900
