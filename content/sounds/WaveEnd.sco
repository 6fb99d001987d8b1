; A ship's bell, once.
; family jingle

;         start  length  dB  hertz  ring  hard
i "bell"  0      2.25    -6  880    1.5   0.7
