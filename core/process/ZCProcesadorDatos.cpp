/*
 * Answers the requests that do not depend on whether a processor works on a record, a list or no
 * origin, by passing them to a shared ZCDatosProceso. The open transaction is one number kept in
 * the principal processor, so the sub-processors under it work in the same one. Changes to baskets
 * and, away from the server, to global variables go through VariablesDeRun, which puts them back
 * when that transaction is aborted or fails to finish. New processors come from the factories of
 * ZCDatosProceso, and Hijo ties the sub-processors to their father.
 */
#include "core/process/ZCProcesadorDatos.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/VariablesDeRun.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCProcesadorDatosFicha.h"
#include "core/process/ZCProcesadorDatosLista.h"
#include "core/process/ZCProcesadorDatosSinOrigen.h"
#include "core/records/Calculados.h"
#include "core/records/ZCFichaEnlaces.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/FraseErrorZatp.h"

#include <utility>

// A null array means that nothing was read and leaves the record as it was; an empty one that is
// not null counts as read. Init goes before the number and the bytes, so that these land in a
// record already reset.
bool PonLeida(ZCFicha& ficha, zdir n, const QByteArray& bytes)
{
    if (bytes.isNull())
        return false;
    ficha.Init();
    ficha.GetRegistro()->SetDir(n);
    ficha.GetRegistro()->SetBuffer(bytes);
    return true;
}

// One pointer per thread, so runs in different threads do not see each other's data. It is null
// while no EnHilo is alive in the thread.
static thread_local ZCDatosProceso* datosDelHilo = nullptr;

// Remembers what was current, and its destructor puts that back, so scopes can be nested but must
// end in reverse order. With A outside and B inside, DelHilo gives B, then A once the scope of B
// ends, then whatever was there before A.
ZCDatosProceso::EnHilo::EnHilo(ZCDatosProceso& datos) : m_fuera(std::exchange(datosDelHilo, &datos)) {}
ZCDatosProceso::EnHilo::~EnHilo() { datosDelHilo = m_fuera; }
ZCDatosProceso* ZCDatosProceso::DelHilo() { return datosDelHilo; }

// Goes by the code alone; the record is not consulted here.
QString ZCDatosProceso::GetMotivo(ZCFicha&, quint16 codigo) { return GetFraseRechazo(codigo); }

// The processor made here takes over the record, so the caller must not delete it.
ZCProcesadorFicha* ZCDatosProceso::EnFicha(ZCFichaEnlaces* ficha) { return new ZCProcesadorDatosFicha(*this, ficha); }
ZCProcesadorLista* ZCDatosProceso::EnLista(ZCFichaEnlaces* ficha) { return new ZCProcesadorDatosLista(*this, ficha); }
ZCProcesador* ZCDatosProceso::SinOrigen(const ZCMapObjeto* principal)
{
    return new ZCProcesadorDatosSinOrigen(*this, principal);
}

template<class Base>
ZCProcesadorDatos<Base>::ZCProcesadorDatos(ZCDatosProceso& datos) : m_datos(datos)
{
    // Both values are copied once; a later change in the data does not reach processors that
    // already exist.
    this->m_bServidor = datos.EsServidor();
    this->m_nTransaccion = datos.GetTransaccionFija();
}

template<class Base>
ZCZatpBlockingSocket* ZCProcesadorDatos<Base>::GetZatpSocketEntretenedor()
{
    return m_datos.GetEspera();
}

template<class Base>
bool ZCProcesadorDatos<Base>::PuedeSalir(const QString& ruta) const
{
    return m_datos.PuedeSalir(ruta);
}

// Transactions

template<class Base>
bool ZCProcesadorDatos<Base>::IniciarTransaccion(const QString& titulo)
{
    // A reference into the principal, so that the number begun here is seen by all who share it. A
    // transaction already open is joined and the title goes unused; a zero from IniciaTransaccion
    // means that none could begin.
    unsigned int& trn = this->GetProcesadorPrincipal()->m_nTransaccion;
    if (!trn)
        trn = m_datos.IniciaTransaccion(titulo);
    return trn != 0;
}

// With no transaction open there is nothing to finish and the answer is true. Otherwise the
// outcome decides about baskets and variables: put back on failure, left for good once something
// has been written.
template<class Base>
bool ZCProcesadorDatos<Base>::FinalizarTransaccion()
{
    ZCProcesador* principal = this->GetProcesadorPrincipal();
    const unsigned int trn = principal->m_nTransaccion;
    if (!trn)
        return true;
    const VariablesDeRun::En suyas(trn);
    // Asked before FinalizaTransaccion, while the number still stands for an open transaction.
    const bool haEscrito = m_datos.HaEscrito(trn);
    // Cleared before the outcome is known: finished or failed, the number is not used again, and
    // an AbortarTransaccion that follows finds zero and returns at once.
    principal->m_nTransaccion = 0;
    const bool bien = m_datos.FinalizaTransaccion(trn);
    if (!bien) {
        suyas.Repon();
    } else if (haEscrito) { // else a new attempt may do all anew, and needs the baskets as they were
        // Both flags tell of data really written; a transaction that has only read leaves them as
        // they were.
        principal->m_bTransaccionFinalizada = principal->m_haGuardado = true;
        suyas.Olvida();
        if (suyas.Cuantos())
            PerdidasDeRun::AnotaGuardado();
    }
    return bien;
}

template<class Base>
bool ZCProcesadorDatos<Base>::AbortarTransaccion()
{
    unsigned int& suya = this->GetProcesadorPrincipal()->m_nTransaccion;
    // Built before the exchange below sets the number to zero; the other way round it would stand
    // for transaction 0 and not for the one being aborted.
    const VariablesDeRun::En suyas(suya);
    const unsigned int trn = std::exchange(suya, 0);
    if (!trn)
        return true;
    const bool bien = m_datos.AbortaTransaccion(trn);
    // Done whether or not the abort itself went well, so the run does not go on with values from a
    // transaction it has given up.
    suyas.Repon();
    PerdidasDeRun::AnotaDeshecho(suyas.Cuantos());
    return bien;
}

// Global baskets

template<class Base>
void ZCProcesadorDatos<Base>::ClearCestaGlobal(const ZCIdentificadorRef& id)
{
    // Clearing is a change like the others, made through CambiaCesta, so an abort can bring the
    // contents back.
    SetTabladirCestaGlobal(id, ZCTabladir());
}

template<class Base>
void ZCProcesadorDatos<Base>::SetTabladirCestaGlobal(const ZCIdentificadorRef& id, const ZCTabladir& lista)
{
    VariablesDeRun::CambiaCesta(m_datos, id, [&](ZCTabladir& cesta) { cesta = lista; });
}

template<class Base>
ZCProcesadorLista* ZCProcesadorDatos<Base>::CrearSubProcesadorCestaGlobal(const ZCIdentificadorRef& id)
{
    // The child gets a copy, so what it does to its list does not touch the basket. Null if the
    // basket is unknown, does not lead to a list or cannot be read, or if its table gives no
    // processor.
    const ZCMapObjeto* cesta = GetEstibador()->GetObjeto(moCesta, id);
    ZCIdentificadorRef tabla;
    if (!cesta || cesta->GetDestino(tabla) != odLista)
        return nullptr;
    const std::unique_ptr<ZCTabladir> lista = CrearCopiaCestaGlobal(id);
    ZCProcesadorLista* hijo = lista ? CrearSubProcesadorLista(tabla) : nullptr;
    if (hijo)
        hijo->SetTabladir(*lista);
    return hijo;
}

template<class Base>
std::unique_ptr<ZCTabladir> ZCProcesadorDatos<Base>::CrearCopiaCestaGlobal(const ZCIdentificadorRef& id)
{
    auto copia = std::make_unique<ZCTabladir>();
    // When UsaCesta fails the copy is dropped and the caller gets null, which is not the same as a
    // basket that exists and is empty.
    return m_datos.UsaCesta(id, [&](ZCTabladir& cesta) { *copia = cesta; }) ? std::move(copia) : nullptr;
}

template<class Base>
void ZCProcesadorDatos<Base>::AddTabladirCestaGlobal(const ZCIdentificadorRef& id, const ZCTabladir& lista)
{
    VariablesDeRun::CambiaCesta(m_datos, id, [&](ZCTabladir& cesta) { cesta.Anadir(lista, false); });
}

template<class Base>
void ZCProcesadorDatos<Base>::AddDirCestaGlobal(const ZCIdentificadorRef& id, zdir n)
{
    VariablesDeRun::CambiaCesta(m_datos, id, [&](ZCTabladir& cesta) {
        // Keeps a number from entering twice: adding 7 to a basket with 3 and 7 leaves 3 and 7.
        if (!cesta.Contiene(n))
            cesta.Add(n);
    });
}

template<class Base>
void ZCProcesadorDatos<Base>::QuitarTabladirDeCestaGlobal(const ZCIdentificadorRef& id, const ZCTabladir& lista)
{
    VariablesDeRun::CambiaCesta(m_datos, id, [&](ZCTabladir& cesta) { cesta.Quitar(lista); });
}

template<class Base>
void ZCProcesadorDatos<Base>::QuitarDirDeCestaGlobal(const ZCIdentificadorRef& id, zdir n)
{
    // Wrapped in a list of one, so that a single number leaves the basket by the same way as many.
    ZCTabladir uno;
    uno.Add(n);
    QuitarTabladirDeCestaGlobal(id, uno);
}

template<class Base>
void ZCProcesadorDatos<Base>::CruzarTabladirConCestaGlobal(const ZCIdentificadorRef& id, const ZCTabladir& lista)
{
    VariablesDeRun::CambiaCesta(m_datos, id, [&](ZCTabladir& cesta) { cesta.Cruzar(lista); });
}

template<class Base>
int ZCProcesadorDatos<Base>::LocalizarDirEnCestaGlobal(const ZCIdentificadorRef& id, zdir n)
{
    // Remains the answer when UsaCesta does not call the lambda. Reading goes straight to the
    // data, since there is nothing to put back later.
    int posicion = -1;
    m_datos.UsaCesta(id, [&](ZCTabladir& cesta) { posicion = cesta.LocalizarDir(n); });
    return posicion;
}

// Records in memory, variables, formulas

template<class Base>
ZCFicha* ZCProcesadorDatos<Base>::CrearNuevaFichaMemoria(const QString& nombre, const ZCIdentificadorRef& tabla)
{
    ZCFicha* ficha = m_datos.NuevaFicha(tabla);
    if (ficha) {
        ficha->InitContenidos();
        this->AddFichaMemoria(nombre, ficha);
    }
    return ficha;
}

template<class Base>
ZCFicha* ZCProcesadorDatos<Base>::CrearCopiaFichaMemoria(const QString& nombre, const ZCFicha* otra)
{
    // The other may be the one whose name it takes.
    ZCFicha* ficha = otra->GetTabla() ? m_datos.NuevaFicha(otra->GetTabla()->GetFullID()) : nullptr;
    if (ficha) {
        ficha->CopyFrom(otra);
        this->AddFichaMemoria(nombre, ficha);
    }
    return ficha;
}

// On the server the write belongs to the transaction that ControlTransaccion gives. Elsewhere it
// goes out with transaction 0, and VariablesDeRun keeps what is needed to undo it. The index -1
// stands for the variable without an index.
template<class Base>
bool ZCProcesadorDatos<Base>::SetDatoGlobal(const ZCIdentificadorRef& variable, const ZCDato& valor)
{
    ++Calculados::escrituras;
    if (this->m_bServidor)
        return m_datos.EscribeVariable(this->ControlTransaccion(), variable, -1, valor);
    // Has to precede the write: the lambda reads the value still in force, which afterwards would
    // already be the new one.
    VariablesDeRun::Anota(m_datos, variable, -1, valor,
                          [&] { return this->m_pCalculador->GetVariableGlobal(variable); });
    return m_datos.EscribeVariable(0, variable, -1, valor);
}

template<class Base>
bool ZCProcesadorDatos<Base>::SetDatoGlobal(const ZCIdentificadorRef& variable, int indice, const ZCDato& valor)
{
    // Refused before anything is counted or noted; -1 would otherwise reach EscribeVariable as the
    // variable without an index.
    if (indice < 0)
        return false;
    ++Calculados::escrituras;
    if (this->m_bServidor)
        return m_datos.EscribeVariable(this->ControlTransaccion(), variable, indice, valor);
    VariablesDeRun::Anota(m_datos, variable, indice, valor,
                          [&] { return this->m_pCalculador->GetVariableGlobal(variable, indice); });
    return m_datos.EscribeVariable(0, variable, indice, valor);
}

template<class Base>
QString ZCProcesadorDatos<Base>::GetMotivoRechazo(ZCFicha& ficha) const
{
    return m_datos.GetMotivo(ficha, ficha.GetRegistro()->GetError());
}

template<class Base>
ZCDato ZCProcesadorDatos<Base>::CalcularFormula(const ZCFormula& formula)
{
    // Brings the totals among the fields of the formula up to date first, or the calculator could
    // work with old ones. Without a record there are none to refresh.
    if (auto* ficha = static_cast<ZCFichaEnlaces*>(this->GetFicha()))
        ficha->PonTotalesAlDia(formula.GetCampos());
    return this->m_pCalculador->Calcular(formula);
}

// Other processors

template<class Base>
ZCProcesadorFicha* ZCProcesadorDatos<Base>::CrearProcesadorFicha(const ZCIdentificadorRef& tabla)
{
    ZCFichaEnlaces* ficha = m_datos.NuevaFicha(tabla);
    return ficha ? m_datos.EnFicha(ficha) : nullptr;
}

template<class Base>
ZCProcesadorFicha* ZCProcesadorDatos<Base>::CrearProcesadorFicha(const ZCFicha* ficha)
{
    return ficha->GetTabla() ? CrearProcesadorFicha(ficha->GetTabla()->GetFullID()) : nullptr;
}

template<class Base>
ZCProcesadorLista* ZCProcesadorDatos<Base>::CrearProcesadorLista(const ZCIdentificadorRef& tabla)
{
    ZCFichaEnlaces* ficha = m_datos.NuevaFicha(tabla);
    return ficha ? m_datos.EnLista(ficha) : nullptr;
}

template<class Base>
ZCProcesador* ZCProcesadorDatos<Base>::CrearProcesadorSinOrigen(const ZCMapObjeto* objeto)
{
    return m_datos.SinOrigen(objeto);
}

template<class Base>
ZCProcesadorFicha* ZCProcesadorDatos<Base>::CrearSubProcesadorFicha(const ZCIdentificadorRef& tabla)
{
    return Hijo(CrearProcesadorFicha(tabla));
}

template<class Base>
ZCProcesadorFicha* ZCProcesadorDatos<Base>::CrearSubProcesadorFicha(const ZCFicha* ficha)
{
    return Hijo(CrearProcesadorFicha(ficha));
}

template<class Base>
ZCProcesadorLista* ZCProcesadorDatos<Base>::CrearSubProcesadorLista(const ZCIdentificadorRef& tabla)
{
    return Hijo(CrearProcesadorLista(tabla));
}

template<class Base>
ZCProcesadorLista* ZCProcesadorDatos<Base>::CargarLista(const ZCIdentificadorRef& tabla,
                                                        const ZCIdentificadorPrimario& id, const QList<ZCDato>& valores)
{
    // Held by a unique_ptr so that the early return frees the processor and its record. A search
    // that succeeds but finds nothing gives an empty list, not null.
    std::unique_ptr<ZCProcesadorLista> lista(CrearProcesadorLista(tabla));
    const ZCMapObjeto* indice = lista && lista->GetTabla() ? lista->GetTabla()->GetObjeto(moIndice, id) : nullptr;
    ZCTabladir dirs;
    if (!indice || !m_datos.Busca(indice, valores, dirs))
        return nullptr;
    lista->SetTabladir(dirs);
    return lista.release();
}

template<class Base>
ZCProcesadorLista* ZCProcesadorDatos<Base>::CargarListaIndiceComplejo(const ZCIdentificadorRef& id,
                                                                      const QList<ZCDato>& valores)
{
    const ZCMapObjeto* indice = GetEstibador()->GetObjeto(moIndiceComplejo, id);
    // The table is derived from the index. An unknown index leaves lista null, and the test below
    // then stops before Busca is called with it.
    std::unique_ptr<ZCProcesadorLista> lista(indice ? CrearProcesadorLista(GetTablaBusquedasIndiceComplejo(indice))
                                                    : nullptr);
    ZCTabladir dirs;
    if (!lista || !m_datos.Busca(indice, valores, dirs))
        return nullptr;
    lista->SetTabladir(dirs);
    return lista.release();
}

template<class Base>
ZCZintraRootObjectForScript* ZCProcesadorDatos<Base>::CrearRootForJavaScript()
{
    return m_datos.RaizDeScript(this);
}

// The bodies live in this .cpp, so a base in use needs its instantiation here and its extern twin
// in the header; a further base without them would not link.
template class ZCProcesadorDatos<ZCProcesadorFicha>;
template class ZCProcesadorDatos<ZCProcesadorLista>;
template class ZCProcesadorDatos<ZCProcesadorSinOrigen>;
