#pragma once

/// Set by who lends transactions to runs: one of these has failed after it has written something. Called on its thread.
extern void (*alFallarEnPrestada)(unsigned int trn);
