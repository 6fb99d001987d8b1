; The last of the bathwater goes.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "drop"     0      0.3     -8   240    0.2    0.8
i "air"      0.05   1       -12  420    0.1    0.85  900
i "bubbles"  0.05   1.1     -9   380    0.06   30
i "throat"   0.55   0.5     -15  147    0.05   0.6   98
