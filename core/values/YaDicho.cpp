#include "core/values/YaDicho.h"

static thread_local QString dicho;

void AnotaDicho(const QString& texto) { dicho = texto; }
bool EstaDicho(const QString& error) { return !dicho.isEmpty() && error.contains(dicho); }
