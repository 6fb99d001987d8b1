; Heel and toe on tiles.
; family step
; takes 3

;          start  length  dB   hertz              ring   hard
i "wood"   0      0.068   -8   [640+$TAKE.*55]    0.045  0.55
i "skin"   0      0.075   -15  150                0.05   0.2
i "glass"  0      0.12    -22  [1900+$TAKE.*170]  0.08   0.4
i "wood"   0.04   0.045   -15  [820-$TAKE.*40]    0.03   0.5
