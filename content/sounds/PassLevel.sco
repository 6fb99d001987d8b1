; A ticket is punched, and two bars go up.
; family jingle

;            start  length  dB   hertz  ring  hard
i "tick"     0      0.045   -9   3000   0.03  0.5
i "metal"    0      0.06    -13  1900   0.04  0.8
i "marimba"  0.1    0.6     -8   698    0.4   0.55
i "marimba"  0.22   1.2     -6   1047   0.8   0.55
i "marimba"  0.22   1.2     -13  523    0.8   0.3
