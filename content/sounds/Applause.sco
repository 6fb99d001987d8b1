; A theatre begins to clap: paper hands, more of them, and fewer.
; family effect

;            start  length  dB   hertz  ring  hard  glide
i "crumple"  0      0.7     -9   1500   0.02  24
i "crumple"  0.12   0.9     -8   2100   0.02  38
i "clatter"  0.05   0.9     -20  900    0.02  22
i "crumple"  0.5    0.7     -12  1700   0.02  18
