; One tooth of a ratchet.
; family interface

;          start  length  dB   hertz  ring  hard
i "wood"   0      0.06    -8   1100   0.04  0.55
i "metal"  0      0.06    -17  2650   0.04  0.4
