; A mallet on a crate.
; family blow
; takes 3

;         start  length  dB   hertz            ring  hard
i "wood"  0      0.21    -5   [241+$TAKE.*14]  0.14  0.7
i "wood"  0.003  0.15    -10  [387+$TAKE.*23]  0.1   0.6
i "skin"  0      0.12    -13  [109+$TAKE.*6]   0.08  0.3
