; The clock counts the last five seconds: tick, tock.
; family warning

;          start  length  dB   hertz  ring  hard
i "wood"   0      0.2     -9   1568   0.16  0.4
i "wood"   0.09   0.2     -12  1175   0.16  0.4
