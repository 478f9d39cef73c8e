#pragma once

/// The system hands memory over in pages of 4 kB, at each first touch, and long lists take thousands of them at once.
/// Sets some aside for them, once, in large pages: what nobody uses of it costs nothing.
void ApartaMemoria();
