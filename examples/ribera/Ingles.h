#pragma once

/// What the solution calls something in its second language; null for what it does not name there.
const char* EnIngles(const char* espanol);
