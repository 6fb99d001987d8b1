; A fat bird protests twice, and beats its wings.
; family effect

;            start  length  dB   hertz  ring  hard  glide
i "throat"   0      0.14    -8   587    0.01  0.9   784
i "throat"   0.18   0.24    -8   740    0.01  0.9   523
i "crumple"  0.1    0.4     -20  900    0.04  22    700
