; The marimba runs up the stairs.
; family jingle

;            start  length  dB   hertz  ring  hard
i "marimba"  0      0.45    -10  440    0.3   0.6
i "marimba"  0.06   0.45    -10  554    0.3   0.6
i "marimba"  0.12   0.45    -9   659    0.3   0.6
i "marimba"  0.18   0.6     -8   880    0.4   0.6
i "marimba"  0.27   1.2     -7   1109   0.8   0.6
i "marimba"  0.27   1.2     -9   1319   0.8   0.5
i "glass"    0.27   1.5     -16  1760   1     0.3
