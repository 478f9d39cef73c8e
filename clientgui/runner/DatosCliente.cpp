/*
 * Gives the processes that run in the client their records, calculators and processors, and
 * carries out their searches, bulk reads, changes of variables and transactions. Most calls ask
 * m_sucursal for the data object that holds a table or variable; it also yields the identifier
 * under which that object knows it, and null means that there is none. Reading in passing is split
 * in two: PideDePaso prepares it and returns the function that collects the records. Counting in a
 * variable compares with the server's value before it writes.
 */
#include "clientgui/runner/DatosCliente.h"

#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/runner/script/ZCZintraRootPVCObjectForScript.h"
#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCClientCalculador.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "clientgui/session/records/ZCRunVariablesGlobalesClient.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/VariablesDeRun.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/records/Claves.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/Hilos.h"
#include "core/values/Lectura.h"

#include <algorithm>

ZCFichaEnlaces* DatosCliente::NuevaFicha(const ZCIdentificadorRef& tabla)
{
    // Freed here if the table gives no record; otherwise the caller gets it and has to own it.
    auto ficha = std::make_unique<ZCClientFicha>(&m_sucursal, tabla);
    return ficha->GetRegistro() ? ficha.release() : nullptr;
}

ZCCalculador* DatosCliente::NuevoCalculador(const ZCMapObjeto* principal)
{
    return new ZCClientCalculador(&m_sucursal, principal);
}

ZCProcesadorFicha* DatosCliente::EnFicha(ZCFichaEnlaces* ficha)
{
    // Takes over the record. The cast demands one made as a ZCClientFicha, as NuevaFicha does.
    return new ZCProcesadorFichaClient(std::unique_ptr<ZCClientFicha>(static_cast<ZCClientFicha*>(ficha)));
}

ZCProcesadorLista* DatosCliente::EnLista(ZCFichaEnlaces* ficha)
{
    return new ZCProcesadorListaClient(static_cast<ZCClientFicha*>(ficha));
}

ZCProcesador* DatosCliente::SinOrigen(const ZCMapObjeto* principal)
{
    return new ZCProcesadorSinOrigenClient(&m_sucursal, principal);
}

ZCZintraRootObjectForScript* DatosCliente::RaizDeScript(ZCProcesador* procesador)
{
    // The thread is tested first, so that views are looked up in the interface thread alone. A
    // processor without a view gets the plain client root there too.
    if (isGuiThread() && GetVistaDelProcesador(procesador))
        return new ZCZintraRootPVCObjectForScript(procesador);
    return new ZCZintraRootClientObjectForScript(procesador);
}

// False means that no data object was found for the index's table, not that the search found
// nothing. If the values can match nobody, the answer is true and the list is left as it came.
bool DatosCliente::Busca(const ZCMapObjeto* indice, const QList<ZCDato>& valores, ZCTabladir& lista)
{
    const ClaveBuscada buscada(indice, valores);
    if (buscada.nadie)
        return true;
    // A complex index is asked for by its own full reference. Any other belongs to a table, so the
    // data object of its parent has to be found first. The order of the cases is the same for
    // both: words, pieces of words, a range if there is an upper limit, and otherwise the
    // beginning of a key.
    if (indice->GetTipo() == moIndiceComplejo) {
        const ZCIdentificadorRef ref = indice->GetFullID();
        if (buscada.palabras)
            m_sucursal.BusTdPalabrasIC(ref, buscada.texto, true, lista);
        else if (buscada.trozos)
            m_sucursal.BusTdTrozosPalabrasIC(ref, buscada.texto, lista);
        else if (!buscada.hasta.isEmpty())
            m_sucursal.BusTdLimitesIC(ref, buscada.clave, buscada.hasta, lista);
        else
            m_sucursal.BusTdParteIC(ref, buscada.clave, lista);
        return true;
    }
    ZCIdentificadorPrimario tabla;
    ZCMainSucursalRunData* datos = m_sucursal.GetSucursalDatos(indice->GetObjetoPadre()->GetFullID(), tabla);
    if (!datos)
        return false;
    const ZCIdentificadorPrimario& id = indice->GetIdentificador();
    if (buscada.palabras)
        datos->BusTdPalabras(tabla, id, buscada.texto, true, lista);
    else if (buscada.trozos)
        datos->BusTdTrozosPalabras(tabla, id, buscada.texto, lista);
    else if (!buscada.hasta.isEmpty())
        datos->BusTdLimites(tabla, id, buscada.clave, buscada.hasta, lista);
    else
        datos->BusTdParte(tabla, id, buscada.clave, lista);
    return true;
}

// Returns a function that fills one buffer per number, in the order of the numbers, or an empty
// function if the table has no cache here or lives in memory; the caller must test for that. The
// numbers have to be in ascending order, since the answers are placed by binary search, but may
// repeat. If the collecting function returns false, the buffers may be filled in part and do not
// count.
ZCDatosProceso::Recogida DatosCliente::PideDePaso(const ZCMapObjeto* tabla, const QVector<quint32>& numeros)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = m_sucursal.GetSucursalDatos(tabla->GetFullID(), id);
    ZCCacheRegistrosTabla* cache = datos ? datos->GetCacheRegistros(id) : nullptr;
    if (!cache || datos->EsTablaEnMemoria(id))
        return {};
    const Lectura lectura;
    const bool alDia = datos->RefrescaSiHaceFalta();
    // Reported through the function, because an empty one would mean that the table cannot be read
    // this way.
    if (!alDia && lectura.Abandonada())
        return [](QVector<QByteArray>&) { return false; };
    const auto respuesta = std::make_shared<ZCCacheRegistrosTabla::Respuesta>(cache);
    QVector<quint32> faltan;
    // Has one place per number. Those still null after the reading are taken for records that do
    // not exist.
    QVector<QByteArray> guardadas = cache->GetBytes(numeros, faltan);
    if (!alDia) { // some may be old, and nobody knows which
        faltan = numeros;
        guardadas.fill({});
    }
    // The cache had everything, so nothing is asked of the server.
    if (faltan.isEmpty())
        return [guardadas](QVector<QByteArray>& leidas) {
            leidas = guardadas;
            return true;
        };
    GetGestorSucursalesRun()->HazSitioDePaso(*cache, faltan.size());
    ZCTabladir lista;
    lista.SetDirs(faltan);
    // Shared, because a std::function must be copyable: the request lives as long as some copy of
    // the collecting function does.
    const auto pedidas = std::make_shared<FichasPedidas>(datos->GetServidor(), datos->GetEnganche(), id, lista);
    // The numbers and kept buffers are copied, but tabla and datos are bare pointers that must
    // outlive the function.
    return [=](QVector<QByteArray>& leidas) {
        ZCRegistro registro(tabla);
        leidas = guardadas;
        const unsigned short codigo = pedidas->Lee(registro, [&] {
            respuesta->LeidoDePaso(registro);
            // Finds every place of the record: for the numbers 3, 5, 5, 9, record 5 fills places 1
            // and 2.
            const auto suyas = std::equal_range(numeros.begin(), numeros.end(), registro.GetDir());
            std::fill(leidas.begin() + (suyas.first - numeros.begin()),
                      leidas.begin() + (suyas.second - numeros.begin()), registro.GetBuffer());
        });
        if (!datos->Informa(codigo, ZCMainSucursalRun::fnMultiLeerRegistros, id))
            return false;
        // Done only after a successful reading; after one that broke off, records that had not
        // come yet would be noted as missing.
        for (int i = 0; i < leidas.size(); ++i)
            if (leidas.at(i).isNull())
                respuesta->NoExiste(numeros.at(i));
        return true;
    };
}

void DatosCliente::Prepara(const ZCMapObjeto* tabla, const QVector<quint32>& numeros)
{
    ZCIdentificadorPrimario id;
    // Without numbers datos stays null, and no reading is started.
    ZCMainSucursalRunData* datos = numeros.isEmpty() ? nullptr : m_sucursal.GetSucursalDatos(tabla->GetFullID(), id);
    if (!datos)
        return;
    ZCRegistro registro(tabla);
    ZCTabladir lista;
    lista.SetDirs(numeros);
    datos->MultiLeerRegistros(&registro, &lista);
}

void DatosCliente::Refresca() { GetGestorSucursalesRun()->AnotaPorRefrescar(); }

bool DatosCliente::UsaCesta(const ZCIdentificadorRef& cesta, const std::function<void(ZCTabladir&)>& f)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunApp* aplicacion = m_sucursal.GetSucursalCesta(cesta, id);
    return aplicacion && aplicacion->UsaCesta(id, [&](ZCTabladir& lista) {
        // The copy shows whether f has really changed the basket, and the comparison is the answer
        // given to UsaCesta. If the basket is not found, f is not called and the result is false.
        const ZCTabladir antes = lista;
        f(lista);
        return lista != antes;
    });
}

bool DatosCliente::EscribeVariable(unsigned int, const ZCIdentificadorRef& variable, int indice, const ZCDato& valor)
{
    // A negative index means the variable as a whole; that call's result is not looked at, so the
    // answer is true.
    if (indice >= 0)
        return m_sucursal.SetVariableGlobal(variable, indice, valor);
    m_sucursal.SetVariableGlobal(variable, valor);
    return true;
}

// Counts without a lock: reads the value, computes the new one and has it written only if the old
// one still stands. If two clients read 7 and the first writes 8, the second is refused, reads 8
// and writes 9. calcula may therefore run up to 100 times and must bear being repeated. After that
// many refusals the result is false.
bool DatosCliente::CuentaEnVariable(const ZCIdentificadorRef& variable, const std::function<ZCDato()>& calcula)
{
    constexpr int maximoIntentos = 100;
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = m_sucursal.GetSucursalDatos(variable, id);
    ZCDato antes, valor;
    // Starting with this code lets the loop begin, and makes a missing data object end in false
    // below.
    int codigo = ErrorZatp::errorOperacion; // it is no longer what it was
    for (int i = 0; datos && i < maximoIntentos && codigo == ErrorZatp::errorOperacion; ++i) {
        codigo = RemotoRunVariableGet(datos->GetServidor(), datos->GetEnganche(), id, -1, antes);
        if (codigo)
            break;
        valor = calcula();
        codigo = RemotoRunVariableSet(datos->GetServidor(), datos->GetEnganche(), id, -1, valor, &antes);
    }
    if (codigo == ErrorZatp::errorFichaOcupada) // somebody has counted there, and may yet take it back
        throw Fallo(GetEstibador()->GetObjeto(moVariable, variable)->GetNombre() + QLatin1String(": ") +
                        GetFraseErrorZatp(codigo),
                    quint16(codigo));
    if (codigo)
        return false;
    VariablesDeRun::Anota(*this, variable, -1, valor, [&] { return antes; });
    // The server already has the value, so just the local copy is set, by naming the base class's
    // SetDato outright. The signal comes after it, so that whoever listens finds the new value.
    datos->GetVariablesGlobales()->ZCRunVariables::SetDato(id, valor);
    emit datos->refrescoVariableGlobal(id);
    return true;
}

void DatosCliente::ReponVariable(const ZCIdentificadorRef& variable, int indice, const ZCDato& escrito,
                                 const ZCDato& antes)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = m_sucursal.GetSucursalDatos(variable, id);
    // Without a local copy of the variables there is nothing to put back, and nobody is told.
    if (!datos || !datos->GetVariablesGlobales())
        return;
    datos->GetVariablesGlobales()->Repon(id, indice, escrito, antes);
    emit datos->refrescoVariableGlobal(id);
}

unsigned int DatosCliente::IniciaTransaccion(const QString& titulo)
{
    unsigned int trn = 0;
    // 0 stands for a transaction that could not be started, so callers must test for it before
    // they use the number.
    return m_sucursal.IniciarTransaccion(titulo, &trn) ? trn : 0;
}

bool DatosCliente::HaEscrito(unsigned int trn) const { return DiarioTransaccion::HaEscrito(trn); }
bool DatosCliente::FinalizaTransaccion(unsigned int trn) { return m_sucursal.FinalizarTransaccion(trn); }
bool DatosCliente::AbortaTransaccion(unsigned int trn) { return m_sucursal.AbortarTransaccion(trn); }
QString DatosCliente::GetMotivo(ZCFicha& ficha, quint16 codigo) { return MotivoRechazo(codigo, ficha).frase; }
