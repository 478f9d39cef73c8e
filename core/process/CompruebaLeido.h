#pragma once

/// Ends a run that lacks what could not be read. The session tells the user why.
struct LecturaFallida
{
    unsigned short error; ///< of the protocol
};

/// Throws when something could not be read since the run of this thread began: it must not be taken for nothing.
/// Without an answer of the server the run ends as if its transaction were lost. Outside of a run it does nothing: who
/// computes a formula there looks whether something is missing.
void CompruebaLeido();
