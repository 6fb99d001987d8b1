; A heart beats again, and the lamp is lit.
; family jingle

;            start  length  dB   hertz  ring  hard  glide
i "skin"     0      0.3     -7   73     0.2   0.2
i "skin"     0.17   0.3     -9   82     0.2   0.2
i "air"      0.3    0.5     -18  500    0.35  0.4   3000
i "reed"     0.4    1.2     -17  294    0.4   0.4
i "reed"     0.4    1.2     -18  440    0.4   0.4
i "marimba"  0.65   0.9     -9   587    0.6   0.5
i "marimba"  0.76   0.9     -9   740    0.6   0.5
i "marimba"  0.87   1.05    -8   880    0.7   0.5
i "glass"    0.98   1.35    -13  1175   0.9   0.3
