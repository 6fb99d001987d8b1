; Two knocks, rising.
; family interface

;            start  length  dB   hertz  ring  hard
i "wood"     0      0.105   -8   587    0.07  0.5
i "wood"     0.075  0.15    -6   880    0.1   0.5
i "marimba"  0.075  0.24    -14  880    0.16  0.3
