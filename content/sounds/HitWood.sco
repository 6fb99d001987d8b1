; A mallet on a crate.
; family blow

;         start  length  dB   hertz  ring  hard
i "wood"  0      0.21    -5   255    0.14  0.7
i "wood"  0.003  0.15    -10  410    0.1   0.6
i "skin"  0      0.12    -13  115    0.08  0.3
