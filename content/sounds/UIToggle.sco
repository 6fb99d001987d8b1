; A latch lifts and falls.
; family interface

;          start  length  dB   hertz  ring   hard
i "metal"  0      0.045   -14  2100   0.03   0.8
i "wood"   0.045  0.068   -8   760    0.045  0.7
i "metal"  0.045  0.12    -13  1560   0.08   0.6
