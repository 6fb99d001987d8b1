; A whole ream takes wing.
; family special

;            start  length  dB   hertz  ring  hard  glide
i "skin"     0      0.21    -10  147    0.14  0.5
i "air"      0      0.6     -11  800    0.12  0.3   3800
i "crumple"  0      0.6     -11  2200   0.03  75    4200
i "marimba"  0.08   0.375   -13  880    0.25  0.6
i "marimba"  0.16   0.375   -13  1175   0.25  0.6
i "marimba"  0.24   0.6     -13  1760   0.4   0.6
