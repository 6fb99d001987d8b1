; A locked door, knocked twice.
; family interface

;          start  length  dB   hertz  ring  hard
i "wood"   0      0.135   -6   175    0.09  0.5
i "metal"  0.006  0.06    -24  1150   0.04  0.6
i "wood"   0.115  0.15    -7   165    0.1   0.5
i "metal"  0.121  0.075   -23  1090   0.05  0.6
