/*
 * Gives the processors of a record, of a list and of neither the same server side: transactions,
 * global baskets, records in memory, formulas, loading by index and the making of other
 * processors. Transaction calls act on the number kept in the main processor, so its children
 * share one transaction. Basket calls go through Cesta, which does nothing without a session or a
 * known basket. The loading methods make an empty list, work out the key, search inside
 * m_datos.Lee and give the list its numbers last.
 */
#include "server/ZCProcesadorServer.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Indice.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/records/Claves.h"
#include "core/store/ZCMapEstibador.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCProcesadorFichaServer.h"
#include "server/ZCProcesadorListaServer.h"
#include "server/ZCProcesadorSinOrigenServer.h"
#include "server/ZCServerFicha.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"
#include "server/ZCZintraRootServerObjectForScript.h"

namespace {

/// Works on a global basket, if it is one and there is a session that keeps it.
template<class F>
auto Cesta(const ZCDatosServidor& datos, const ZCIdentificadorRef& id, F f)
{
    using Valor = decltype(f(std::declval<ZCTabladir&>()));
    // The session is checked first, as there may be none; its root object is what holds the
    // baskets.
    const bool hay = datos.GetSesion() && GetEstibador()->GetObjeto(moCesta, id);
    if constexpr (std::is_void_v<Valor>) {
        if (hay)
            datos.GetSesion()->Raiz()->cestas.Usa(id, f);
    } else {
        // The optional keeps a basket that doesn't exist apart from one that is empty.
        return hay ? std::optional<Valor>(datos.GetSesion()->Raiz()->cestas.Usa(id, f)) : std::nullopt;
    }
}

// Puts the values into one text for a search by words: "rojo" and "azul" become "rojo azul".
QString Palabras(const QList<ZCDato>& valores)
{
    QStringList textos;
    for (const ZCDato& valor : valores)
        textos.append(valor.GetTexto());
    return textos.join(QLatin1Char(' '));
}

ZCProcesadorListaServer* NuevaLista(ZCDatosServidor& datos, const ZCIdentificadorRef& tabla)
{
    // A list can't exist without a record to read into, so a table that gives none yields null.
    std::unique_ptr<ZCServerFicha> ficha(datos.NuevaFicha(tabla));
    return ficha ? new ZCProcesadorListaServer(std::move(ficha)) : nullptr;
}

} // namespace

template<class Base>
ZCProcesadorServer<Base>::ZCProcesadorServer(ZCDatosServidor& datos) : m_datos(datos)
{
    this->m_bServidor = true;
    // If the data come with a transaction already fixed, the processor starts inside it, and its
    // IniciarTransaccion opens no other as long as it is the main one.
    this->m_nTransaccion = datos.GetTransaccionFija();
}

template<class Base>
ZCZatpBlockingSocket* ZCProcesadorServer<Base>::GetZatpSocketEntretenedor()
{
    return m_datos.GetEspera();
}

// Transactions

template<class Base>
bool ZCProcesadorServer<Base>::IniciarTransaccion(const QString& titulo)
{
    // A reference into the main processor, so that a number obtained by a child is seen by all
    // that share it. Starting again while one is open succeeds and changes nothing. The calls
    // aren't counted: the first FinalizarTransaccion ends it for everybody.
    unsigned int& trn = this->GetProcesadorPrincipal()->m_nTransaccion;
    if (!trn)
        trn = m_datos.IniciaTransaccion(titulo);
    return trn != 0;
}

template<class Base>
bool ZCProcesadorServer<Base>::FinalizarTransaccion()
{
    ZCProcesador* principal = this->GetProcesadorPrincipal();
    // The number is cleared before the commit is tried, so a failed commit doesn't leave a
    // finished transaction looking open. Having none open counts as success.
    const unsigned int trn = std::exchange(principal->m_nTransaccion, 0);
    if (!trn)
        return true;
    const bool bien = m_datos.FinalizaTransaccion(trn);
    // Once true it stays true, even if a later commit fails: it tells that something has been
    // stored. ZCProgramador relies on this to decide whether a run may be repeated.
    principal->m_bTransaccionFinalizada |= bien;
    return bien;
}

template<class Base>
bool ZCProcesadorServer<Base>::AbortarTransaccion()
{
    // Clears the number as FinalizarTransaccion does, but leaves m_bTransaccionFinalizada alone,
    // since nothing gets stored.
    const unsigned int trn = std::exchange(this->GetProcesadorPrincipal()->m_nTransaccion, 0);
    return !trn || m_datos.AbortaTransaccion(trn);
}

// Global baskets

template<class Base>
void ZCProcesadorServer<Base>::ClearCestaGlobal(const ZCIdentificadorRef& id)
{
    SetTabladirCestaGlobal(id, ZCTabladir());
}

template<class Base>
void ZCProcesadorServer<Base>::SetTabladirCestaGlobal(const ZCIdentificadorRef& id, const ZCTabladir& lista)
{
    Cesta(m_datos, id, [&](ZCTabladir& cesta) { cesta = lista; });
}

template<class Base>
ZCProcesadorLista* ZCProcesadorServer<Base>::CrearSubProcesadorCestaGlobal(const ZCIdentificadorRef& id)
{
    const ZCMapObjeto* cesta = GetEstibador()->GetObjeto(moCesta, id);
    ZCIdentificadorRef tabla;
    // GetDestino also fills in the table, which is needed below to make the child. Only baskets
    // that hold a list are accepted.
    if (!cesta || cesta->GetDestino(tabla) != odLista)
        return nullptr;
    // The child gets a copy: later changes to the basket don't reach it, nor do its own reach the
    // basket.
    const std::unique_ptr<ZCTabladir> lista = CrearCopiaCestaGlobal(id);
    ZCProcesadorLista* hijo = lista ? CrearSubProcesadorLista(tabla) : nullptr;
    if (hijo)
        hijo->SetTabladir(*lista);
    return hijo;
}

template<class Base>
std::unique_ptr<ZCTabladir> ZCProcesadorServer<Base>::CrearCopiaCestaGlobal(const ZCIdentificadorRef& id)
{
    // The lambda returns by value, so the copy is made while Usa is still at work on the basket,
    // and no reference to it gets out.
    const auto copia = Cesta(m_datos, id, [](ZCTabladir& cesta) { return cesta; });
    return copia ? std::make_unique<ZCTabladir>(*copia) : nullptr;
}

template<class Base>
void ZCProcesadorServer<Base>::AddTabladirCestaGlobal(const ZCIdentificadorRef& id, const ZCTabladir& lista)
{
    Cesta(m_datos, id, [&](ZCTabladir& cesta) { cesta.Anadir(lista, false); });
}

template<class Base>
void ZCProcesadorServer<Base>::AddDirCestaGlobal(const ZCIdentificadorRef& id, zdir n)
{
    Cesta(m_datos, id, [&](ZCTabladir& cesta) { cesta.Add(n); });
}

template<class Base>
void ZCProcesadorServer<Base>::QuitarTabladirDeCestaGlobal(const ZCIdentificadorRef& id, const ZCTabladir& lista)
{
    Cesta(m_datos, id, [&](ZCTabladir& cesta) { cesta.Quitar(lista); });
}

template<class Base>
void ZCProcesadorServer<Base>::QuitarDirDeCestaGlobal(const ZCIdentificadorRef& id, zdir n)
{
    // Quitar takes a list, so the single number is wrapped in one.
    ZCTabladir uno;
    uno.Add(n);
    QuitarTabladirDeCestaGlobal(id, uno);
}

template<class Base>
void ZCProcesadorServer<Base>::CruzarTabladirConCestaGlobal(const ZCIdentificadorRef& id, const ZCTabladir& lista)
{
    Cesta(m_datos, id, [&](ZCTabladir& cesta) { cesta.Cruzar(lista); });
}

template<class Base>
int ZCProcesadorServer<Base>::LocalizarDirEnCestaGlobal(const ZCIdentificadorRef& id, zdir n)
{
    // Gives -1 as well when there is no such basket or no session.
    return Cesta(m_datos, id, [&](ZCTabladir& cesta) { return cesta.LocalizarDir(n); }).value_or(-1);
}

// Records in memory, variables, formulas

template<class Base>
ZCFicha* ZCProcesadorServer<Base>::CrearNuevaFichaMemoria(const QString& nombre, const ZCIdentificadorRef& tabla)
{
    ZCFicha* ficha = m_datos.NuevaFicha(tabla);
    if (ficha) {
        ficha->InitContenidos();
        this->AddFichaMemoria(nombre, ficha);
    }
    return ficha;
}

template<class Base>
ZCFicha* ZCProcesadorServer<Base>::CrearCopiaFichaMemoria(const QString& nombre, const ZCFicha* otra)
{
    // The unique_ptr frees the copy if CopyFrom throws, and lets go only once the record has been
    // added under its name.
    auto ficha = std::make_unique<ZCServerFicha>(m_datos, otra->GetTabla());
    ficha->CopyFrom(otra);
    this->AddFichaMemoria(nombre, ficha.get());
    return ficha.release();
}

template<class Base>
bool ZCProcesadorServer<Base>::SetDatoGlobal(const ZCIdentificadorRef& variable, const ZCDato& valor)
{
    // The -1 stands for a variable written without an index.
    return m_datos.EscribeVariable(variable, -1, valor);
}

template<class Base>
bool ZCProcesadorServer<Base>::SetDatoGlobal(const ZCIdentificadorRef& variable, int indice, const ZCDato& valor)
{
    // Negative indexes are refused here because -1 would otherwise write as the overload without
    // an index does.
    return indice >= 0 && m_datos.EscribeVariable(variable, indice, valor);
}

template<class Base>
ZCDato ZCProcesadorServer<Base>::CalcularFormula(const ZCFormula& formula)
{
    return this->m_pCalculador->Calcular(formula);
}

// Other processors

template<class Base>
ZCProcesadorFicha* ZCProcesadorServer<Base>::CrearProcesadorFicha(const ZCIdentificadorRef& tabla)
{
    ZCServerFicha* ficha = m_datos.NuevaFicha(tabla);
    return ficha ? new ZCProcesadorFichaServer(ficha) : nullptr;
}

template<class Base>
ZCProcesadorFicha* ZCProcesadorServer<Base>::CrearProcesadorFicha(const ZCFicha* ficha)
{
    // Takes only the table from the record. Whoever needs the contents copies them afterwards, as
    // CreaHijoEn does.
    return new ZCProcesadorFichaServer(new ZCServerFicha(m_datos, ficha->GetTabla()));
}

template<class Base>
ZCProcesadorLista* ZCProcesadorServer<Base>::CrearProcesadorLista(const ZCIdentificadorRef& tabla)
{
    return NuevaLista(m_datos, tabla);
}

template<class Base>
ZCProcesador* ZCProcesadorServer<Base>::CrearProcesadorSinOrigen(const ZCMapObjeto* objeto)
{
    return new ZCProcesadorSinOrigenServer(m_datos, objeto);
}

template<class Base>
ZCProcesadorFicha* ZCProcesadorServer<Base>::CrearSubProcesadorFicha(const ZCIdentificadorRef& tabla)
{
    return Hijo(CrearProcesadorFicha(tabla));
}

template<class Base>
ZCProcesadorFicha* ZCProcesadorServer<Base>::CrearSubProcesadorFicha(const ZCFicha* ficha)
{
    return Hijo(CrearProcesadorFicha(ficha));
}

template<class Base>
ZCProcesadorLista* ZCProcesadorServer<Base>::CrearSubProcesadorLista(const ZCIdentificadorRef& tabla)
{
    return Hijo(CrearProcesadorLista(tabla));
}

template<class Base>
ZCProcesadorLista* ZCProcesadorServer<Base>::CargarLista(const ZCIdentificadorRef& refTabla,
                                                         const ZCIdentificadorPrimario& id,
                                                         const QList<ZCDato>& valores)
{
    // The list is made first because its record gives the table in which the index is looked up.
    // An unknown table or index ends in null.
    std::unique_ptr<ZCProcesadorListaServer> lista(NuevaLista(m_datos, refTabla));
    const ZCMapObjeto* tabla = lista ? lista->GetTabla() : nullptr;
    const ZCMapObjeto* indice = tabla ? tabla->GetObjeto(moIndice, id) : nullptr;
    if (!indice)
        return nullptr;
    QByteArray clave;
    ZCTabladir dirs;
    const EMITipoIndice tipo = GetTipoIndice(indice);
    const bool palabras = tipo == tiPalabras || tipo == tiTrozosDePalabras;
    // An index of words needs no key, so 0 just passes the check below. Otherwise n is the length
    // of the key that the values make up, and negative when they make none.
    const int n = palabras ? 0 : CalcularBufferClave(tabla, id, valores, clave, modoBusParte);
    if (n < 0)
        return nullptr;
    m_datos.Lee([&](ZCAccesoDatos& acceso) {
        const ZCBuscadorIndice buscador = acceso.Tabla(tabla).Indice(id);
        // Only the first n bytes are compared: with n = 5 and a longer buffer, the search is for
        // keys that begin with those 5 bytes.
        palabras ? buscador.BusTdPalabras(Palabras(valores), true, dirs) : buscador.BusTdParte(clave.left(n), dirs);
    });
    lista->SetTabladir(dirs);
    return lista.release();
}

template<class Base>
ZCProcesadorLista* ZCProcesadorServer<Base>::CargarListaIndiceComplejo(const ZCIdentificadorRef& id,
                                                                       const QList<ZCDato>& valores)
{
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moIndiceComplejo, id);
    // An index of this kind is kept by the server, not by a table. Its buscada is the table whose
    // records the list will hold, which the caller doesn't name.
    const ZCIndicesComplejos::Indice* indice = objeto ? m_datos.GetServidor().complejos.Busca(objeto) : nullptr;
    std::unique_ptr<ZCProcesadorListaServer> lista(indice ? NuevaLista(m_datos, indice->buscada->GetFullID())
                                                          : nullptr);
    if (!lista)
        return nullptr;
    QByteArray clave;
    ZCTabladir dirs;
    const bool palabras = indice->diseno->tipo == tiPalabras || indice->diseno->tipo == tiTrozosDePalabras;
    const int n = palabras ? 0 : CalcularBufferClaveIC(objeto, valores, clave, modoBusParte);
    if (n < 0)
        return nullptr;
    // Must come before the read, or the search could miss changes that haven't reached the stored
    // entries yet.
    m_datos.PonComplejosAlDia();
    m_datos.Lee([&](ZCAccesoDatos& acceso) {
        // Declared before the searcher, which keeps a pointer to it.
        const ZCServerIndice entradas(acceso, indice->guardado);
        const ZCBuscadorIndice buscador(indice->diseno, &entradas);
        palabras ? buscador.BusTdPalabras(Palabras(valores), true, dirs) : buscador.BusTdParte(clave.left(n), dirs);
    });
    lista->SetTabladir(dirs);
    return lista.release();
}

// Scripts

template<class Base>
ZCZintraRootObjectForScript* ZCProcesadorServer<Base>::CrearRootForJavaScript()
{
    return new ZCZintraRootServerObjectForScript(this);
}

// The bodies of the template are in a .cpp, so each base needs its line here; a processor built on
// another base wouldn't link.
template class ZCProcesadorServer<ZCProcesadorFicha>;
template class ZCProcesadorServer<ZCProcesadorLista>;
template class ZCProcesadorServer<ZCProcesadorSinOrigen>;
