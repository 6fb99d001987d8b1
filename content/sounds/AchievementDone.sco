; A stamp, and the bell on the counter.
; family jingle

;            start  length  dB   hertz  ring  hard
i "skin"     0      0.18    -7   105    0.12  0.6
i "wood"     0      0.105   -9   310    0.07  0.6
i "tick"     0      0.09    -13  2200   0.06  0.2
i "metal"    0.18   1.8     -11  1397   1.2   0.5
i "marimba"  0.18   1.05    -12  698    0.7   0.4
i "metal"    0.32   1.8     -12  2093   1.2   0.4
