; A padlock: the key turns, the shackle springs.
; family interface

;          start  length  dB   hertz  ring  hard
i "chain"  0      0.06    -18  2900   0.02  70
i "wood"   0.1    0.06    -9   520    0.04  0.8
i "metal"  0.1    0.255   -9   1320   0.17  0.7
