; A boiled sweet drops into a jar.
; family pickup
; takes 3

; The takes are A, C sharp and E, so that a chain of them plays a tune.
#define NOTE #2^((4.5*$TAKE.-0.5*$TAKE.*$TAKE.)/12)#

;            start  length  dB   hertz          ring   hard  glide
i "glass"    0      0.24    -8   [880*$NOTE.]   0.17   0.5
i "glass"    0.06   0.16    -17  [1760*$NOTE.]  0.1    0.4
