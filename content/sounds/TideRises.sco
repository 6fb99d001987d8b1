; A wave breaks over a low bell.
; family special

;            start  length  dB   hertz  ring  hard  glide
i "bell"     0      2.4     -7   165    1.6   0.5
i "air"      0      1.3     -13  300    1.05  0.1   1500
i "air"      0.9    1.4     -12  2400   0.2   0     700
i "bubbles"  1.1    0.9     -22  700    0.06  22
