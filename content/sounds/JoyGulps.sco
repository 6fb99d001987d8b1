; Two gulps, the second deeper.
; family effect

;         start  length  dB   hertz  ring  hard
i "drop"  0      0.14    -9   392    0.12  0.4
i "drop"  0.13   0.2     -8   294    0.16  0.4
