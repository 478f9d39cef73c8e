#pragma once

// Searches and readings of the calling thread that have failed, be it that no server answered or that it refused. What
// they should have brought is not nothing: who computes with it looks here whether something is missing. That there is
// none is no failure.

/// How many so far.
unsigned int GetSinLeer();
/// The code of the last one, of the protocol (ErrorZatp).
unsigned short GetMotivoSinLeer();
void AnotaSinLeer(unsigned short codigo);
