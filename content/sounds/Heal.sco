; Warm tea.
; family effect

;            start  length  dB   hertz  ring  hard  glide
i "bubbles"  0      0.2     -17  600    0.06  24    1000
i "marimba"  0.04   0.675   -10  659    0.45  0.15
i "marimba"  0.14   0.675   -10  784    0.45  0.15
i "marimba"  0.24   0.9     -9   1047   0.6   0.15
i "air"      0      0.6     -27  2500   0.25  0.4   4000
