#pragma once

/// Whether the calling thread is that of the application object, the only one that may touch the user interface. False
/// without such an object.
bool isGuiThread();

/// The calling thread sleeps; nothing is processed on it.
void Esperar(unsigned long milisegundos);
