; A piece of clockwork snaps into place, and hums.
; family pickup

;            start  length  dB   hertz  ring  hard
i "wood"     0      0.06    -9   700    0.04  0.7
i "metal"    0.05   0.135   -12  1175   0.09  0.7
i "marimba"  0.1    0.525   -8   587    0.35  0.5
i "glass"    0.16   0.675   -12  1760   0.45  0.3
