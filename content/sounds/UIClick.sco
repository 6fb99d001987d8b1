; A knuckle on a small box.
; family interface

;         start  length  dB   hertz  ring  hard
i "wood"  0      0.09    -6   620    0.06  0.45
i "wood"  0      0.12    -12  285    0.08  0.2
