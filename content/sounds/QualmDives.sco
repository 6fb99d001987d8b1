; An umbrella snaps shut, whistles through the air, and its tip meets stone.
; family effect

;          start  length  dB   hertz  ring  hard  glide
i "tick"   0      0.06    -12  1800   0.04  0.4
i "air"    0      0.3     -9   2600   0.1   0.8   900
i "metal"  0.3    0.25    -16  1245   0.2   0.7
