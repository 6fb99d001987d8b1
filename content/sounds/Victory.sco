; The whole toy orchestra takes a bow.
; family climax

;            start  length  dB   hertz  ring  hard
i "marimba"  0      0.375   -8   523    0.25  0.6
i "marimba"  0.13   0.375   -8   698    0.25  0.6
i "marimba"  0.26   0.375   -8   880    0.25  0.6
i "marimba"  0.39   0.6     -7   1047   0.4   0.6
i "marimba"  0.65   0.375   -8   880    0.25  0.6
i "marimba"  0.78   1.35    -6   1047   0.9   0.6
i "marimba"  0.78   1.35    -8   1397   0.9   0.5
i "skin"     0      0.3     -11  87     0.2   0.5
i "skin"     0.39   0.3     -11  131    0.2   0.5
i "skin"     0.78   0.6     -7   87     0.4   0.6
i "reed"     0.39   0.24    -18  330    0.02  0.5
i "reed"     0.39   0.24    -18  392    0.02  0.5
i "reed"     0.78   1.1     -16  349    0.1   0.5
i "reed"     0.78   1.1     -17  440    0.1   0.5
i "reed"     0.78   1.1     -17  523    0.1   0.5
i "rope"     0.78   1.35    -9   87     0.9   0.5
i "glass"    0.78   1.5     -17  2794   1     0.3
