#pragma once

#include <QString>

class ZCMainSucursalRunData;
class ZCRegistro;

/// Which record somebody has met busy, and whether the user holds it himself in another view: the client knows what its
/// transactions have locked. From here comes `Fallo::ocupada`. Any thread.
namespace FichaOcupada {

/// A transaction has locked the record. `escrita`: with it, perhaps, masters that add up what it holds.
void AnotaCerrada(unsigned int trn, const ZCRegistro&, bool escrita);
/// Whether it has, or has written it.
bool Tiene(unsigned int trn, const ZCRegistro&);
/// The transaction has ended.
void Suelta(unsigned int trn);

/// The calling thread has met the record busy or, when it writes, maybe one to which it is linked.
void AnotaHallada(ZCMainSucursalRunData*, unsigned int trn, const ZCRegistro&, bool escribe);
/// The same, and nobody knows which one it was: a process on the server has met it, in that transaction.
void AnotaDesconocida(unsigned int trn = 0);
/// What the transaction that met it had written is written again in a new one, which has kept nobody out.
void Releva(unsigned int trn, unsigned int nueva);

/// The title of the view that works in a transaction; empty when none does. The runner knows the views.
using TituloDeTransaccion = QString (*)(unsigned int trn);
bool PonTitulo(TituloDeTransaccion);

} // namespace FichaOcupada
