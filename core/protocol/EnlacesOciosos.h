#pragma once

/// Links of threads that have ended their work, for those that begin: who connects anew waits for several answers
/// before his first request goes out. Few are kept, and not for long. Any thread.
namespace EnlacesOciosos {

/// The calling thread gives up its shared links, and closes those that nobody is to have.
void Deja();
/// Closes those that nobody has taken for a while.
void CierraViejos();
/// Closes all of them: a login has ended, or its program.
void Cierra();

} // namespace EnlacesOciosos
