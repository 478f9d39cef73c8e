#pragma once

/// Throws a `Fallo` when something could not be read since the run of this thread began: it must not be taken for
/// nothing. The session tells the user why. Without an answer of the server the run ends as if its transaction were
/// lost. Outside of a run it does nothing: who computes a formula there looks whether something is missing.
void CompruebaLeido();

class Lectura;
/// The same for what this one has noticed, such as in the callback of a script, whose reading is not the run's.
void CompruebaLeido(const Lectura&);
