/*
 * Lets a view draw a list from what is in the cache, without waiting for the rest. `LeeFila` and
 * `EstaAqui` answer at once and only note what is missing; single-shot timers send the notes
 * together when the event loop runs. Records and keys go to the reader thread, while cells that
 * need the server are read by `LeeAparte` in short turns. All arrivals meet in `Repinta`, which
 * joins them into one range of rows for `leidas`. `Init` must come first, since it sets the
 * processor and the record the other methods work with.
 */
#include "clientgui/runner/LectorDeCeldas.h"

#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCThreadLectorClientLista.h"
#include "clientgui/session/LecturasRechazadas.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ImagenVisible.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/records/Calculados.h"
#include "core/values/Espera.h"
#include "core/values/Lectura.h"

#include <QCryptographicHash>
#include <QDeadlineTimer>
#include <QPointer>
#include <QScopedValueRollback>

#include <algorithm>

/// While rows of the page are on their way, what the others need waits for what these will need.
static constexpr int msEsperaFilas = 50;
/// What arrives is shown at once, but a stream of arrivals not with each of them.
static constexpr qint64 msEntrePinturas = 50;
/// On a slow line the cells in sight are read for more than a moment. Then they are not read again at each change.
static constexpr int msRepasoLargo = 1000, msEntreRepasos = 10000;
/// Whether a server answers again is not worth a window that asks for patience.
static constexpr int msPrueba = 900;

LectorDeCeldas::LectorDeCeldas(std::function<void(zdir, int)> lee, QObject* padre)
    : QObject(padre), m_lee(std::move(lee)), m_imagenes(64 << 10)
{
    // Each start stands for one batch. Starting a timer that is running puts the batch off, so
    // most places ask `isActive` first.
    for (QTimer* reloj : {&m_leeAparte, &m_repinta, &m_pideFilas, &m_pide, &m_repasa})
        reloj->setSingleShot(true);
    connect(&m_leeAparte, &QTimer::timeout, this, &LectorDeCeldas::LeeAparte);
    // Reports all rows, so that the view looks at its cells again and they can be queued anew.
    connect(&m_repasa, &QTimer::timeout, this, [this] { Repinta(0, int(m_procesador->GetTabladir().count()) - 1); });
    connect(&m_repinta, &QTimer::timeout, this, [this] {
        m_repintada.start();
        // Both ends are reset before the signal, so that what its receivers report begins a new
        // range. The end is cut to the list as it is now: 3 to 40 with 20 rows left becomes 3 to
        // 19.
        const int ultima = qMin(std::exchange(m_ultimaLeida, -1), int(m_procesador->GetTabladir().count()) - 1);
        const int primera = std::exchange(m_primeraLeida, -1);
        // An empty list gives an end of -1 and no signal.
        if (primera >= 0 && primera <= ultima)
            emit leidas(primera, ultima);
    });
    connect(&m_pideFilas, &QTimer::timeout, this, [this] {
        if (m_primeraSinLeer >= 0)
            m_procesador->LeeAntes(unsigned(std::exchange(m_primeraSinLeer, -1)));
    });
    connect(&m_pide, &QTimer::timeout, this, [this] {
        m_procesador->InitThreadLectorFichas();
        // The queue is filled before the start, which does nothing to a thread that is running.
        m_procesador->GetLector()->AddCola(std::exchange(m_porPedir, {}));
        m_procesador->GetLector()->start(QThread::LowPriority);
    });
}

LectorDeCeldas::~LectorDeCeldas() = default;

void LectorDeCeldas::Init(ZCProcesadorListaClient* procesador)
{
    m_procesador = procesador;
    const ZCClientFicha* ficha = procesador->GetClientFicha();
    // Drawing moves this record from row to row, so it must not be the processor's own. The run
    // variables are shared, for formulas in cells.
    m_ficha = std::make_unique<ZCClientFicha>(ficha->GetSucursal(), ficha->GetIDTabla());
    m_ficha->GetCalculador()->m_variables = procesador->m_pRunVariables;
    procesador->InitThreadLectorFichas();
    connect(procesador->GetLector(), &ZCThreadLectorClientLista::fichasLeidas, this, &LectorDeCeldas::Repinta);
    connect(procesador->GetLector(), &ZCThreadLectorClient::celdillasLeidas, this, [this](int fila1, int, int fila2) {
        // A negative row means that something was not found, but not for which cells. So all rows
        // are reported, and the higher count makes `Pide` refuse keys it has asked for before.
        if (fila1 < 0)
            ++m_fallos;
        Repinta(qMax(0, fila1), fila1 < 0 ? int(m_procesador->GetTabladir().count()) - 1 : fila2);
    });
    connect(procesador, &ZCProcesador::fichaChanged, this, [this](zdir dir) {
        emit cambiada(dir);
        const int posicion = m_procesador->GetTabladir().LocalizarDir(dir);
        if (posicion >= 0)
            Repinta(posicion, posicion);
    });
    // Cells show masters of their records, too.
    connect(
        GetGestorProcesadores(), &ZCGestorProcesadores::fichasCambiadas, this,
        [this, suyo = QPointer<ZCProcesadorListaClient>(procesador)](const QStringList& tablas) {
            // The call is queued: meanwhile this object may have been given another processor, or
            // the old one may be gone.
            if (!suyo || suyo != m_procesador)
                return;
            Envejecen(tablas);
            Repinta(0, int(suyo->GetTabladir().count()) - 1);
        },
        Qt::QueuedConnection);
    if (!SinPedir::EnEsteHilo())
        procesador->GetLector()->Espera();
    procesador->StartThreadLectorFichas();
}

void LectorDeCeldas::Recarga()
{
    // Forgets what hangs on rows and records. The tables of each column and their counts stay, and
    // keys refused before may be asked for again.
    m_primeraSinLeer = m_primeraLeida = m_ultimaLeida = -1;
    m_pedidas.clear();
    m_porLeer.clear();
    m_leidaEn.clear();
    m_repasa.stop();
    m_sinServidor = false;
}

void LectorDeCeldas::Envejecen(const QStringList& tablas)
{
    // A count for each column makes all its cells out of date at once, without visiting them. A
    // column whose set holds an empty name ages with every change.
    for (auto i = m_tablas.cbegin(); i != m_tablas.cend(); ++i)
        if (i->contains(QString()) ||
            std::any_of(tablas.cbegin(), tablas.cend(), [&](const QString& tabla) { return i->contains(tabla); }))
            ++m_vueltas[i.key()];
}

void LectorDeCeldas::Repasa(zdir dir, int columna)
{
    const QPair<zdir, int> celda(dir, columna);
    // A cell is current when it was read at the present count of its column. Missing entries count
    // as 0 on both sides, so a cell never read here is current until its tables change.
    if (m_leidaEn.value(celda) == m_vueltas.value(columna) || m_repasa.isActive() || m_porLeer.contains(celda))
        return;
    // The clock runs from the first cell of a pass until the queue is empty. After a second no
    // more cells join, and `LeeAparte` then sets the timer for a later pass.
    if (m_repasando.isValid() && m_repasando.hasExpired(msRepasoLargo))
        return; // changes that follow each other would have them read without end
    if (!m_repasando.isValid())
        m_repasando.start();
    m_porLeer.append(celda);
    if (!m_leeAparte.isActive())
        m_leeAparte.start(0);
}

void LectorDeCeldas::Repinta(int primera, int ultima)
{
    // Negative means that no range is waiting. Rows 5 to 8 and then row 20 become 5 to 20, with
    // the rows between.
    m_primeraLeida = m_primeraLeida < 0 ? primera : qMin(m_primeraLeida, primera);
    m_ultimaLeida = qMax(m_ultimaLeida, ultima);
    // With the last signal 20 ms ago this waits 30; after 50 or more, or before the first one, 0.
    // A running timer is left alone, or steady arrivals would put it off for ever.
    if (!m_repinta.isActive())
        m_repinta.start(
            m_repintada.isValid() ? int(qBound(0LL, msEntrePinturas - m_repintada.elapsed(), msEntrePinturas)) : 0);
}

LectorDeCeldas::EFila LectorDeCeldas::LeeFila(int posicion)
{
    const ZCTabladir& lista = m_procesador->GetTabladir();
    // A position outside the list gives 0 and ends as `NoExiste`.
    const zdir dir = posicion >= 0 && unsigned(posicion) < lista.count() ? lista.at(unsigned(posicion)) : 0;
    if (dir && m_ficha->LeerFromCache(dir)) {
        // Formulas in the cells get the length of the list and the position counted from 1: index
        // 4 of 20 rows gives 20 and 5.
        m_ficha->GetCalculador()->SetVariableSistema(0, lista.count());
        m_ficha->GetCalculador()->SetVariableSistema(1, unsigned(posicion + 1));
        return Leida;
    }
    // Where there is no cache, the record is free or the table is in memory, no request would
    // bring it.
    const ZCCacheRegistrosTabla* cache = m_ficha->GetSucursal()->GetCacheRegistros(m_ficha->GetIDTabla());
    if (!dir || !cache || cache->EsRegistroLibre(dir) ||
        m_ficha->GetSucursal()->EsTablaEnMemoria(m_ficha->GetIDTabla()))
        return NoExiste;
    // Only the lowest row is kept: 12, 9 and 15 lead to one request from 9 on.
    m_primeraSinLeer = m_primeraSinLeer < 0 ? posicion : qMin(m_primeraSinLeer, posicion);
    if (!m_pideFilas.isActive())
        m_pideFilas.start(0);
    // Keys that were about to be sent wait again, so that those of the coming rows can go with
    // them.
    if (m_pide.isActive())
        m_pide.start(msEsperaFilas);
    return EnCamino;
}

bool LectorDeCeldas::EstaAqui(const CaminoCampo& camino, ZCClientFicha& ficha, int posicion, int columna)
{
    const auto pide = [&](ZCClientFicha& de, const ZCIdentificadorPrimario& indice, const QByteArray& clave) {
        return Pide(de, indice, clave, posicion, columna);
    };
    // `Falta` means that the reader will bring it. Only what remains for the server goes on below.
    switch (camino.Mira(ficha, pide)) {
    case CaminoCampo::Listo: return true;
    case CaminoCampo::Falta: return false;
    case CaminoCampo::Server: break;
    }
    // Tells `Envejecen` which tables make this column out of date.
    m_tablas[columna].unite(camino.GetTablas());
    // Until the timer for the next try runs out, each drawing would otherwise queue the cell for a
    // server that does not answer.
    if (m_sinServidor && m_repasa.isActive())
        return false;
    const ZCTabladir& lista = m_procesador->GetTabladir();
    // A row below the list has number 0, which `LeeAparte` turns back into that row.
    const QPair<zdir, int> celda(unsigned(posicion) < lista.count() ? lista.at(unsigned(posicion)) : 0, columna);
    if (!m_porLeer.contains(celda))
        m_porLeer.append(celda);
    if (!m_leeAparte.isActive())
        m_leeAparte.start(0);
    return false;
}

bool LectorDeCeldas::Pide(ZCClientFicha& ficha, const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                          int posicion, int columna)
{
    // False says that nothing is on its way; a named index that the table lacks cannot be asked
    // for.
    if (!indice.IsEmpty() && !ficha.GetRegistro()->GetDiseno().BuscaIndice(indice))
        return false;
    // With table and index in it, equal keys of different tables stay apart.
    const QByteArray id = ficha.GetIDTabla().GetTexto().toLatin1() + '/' + indice.GetTexto().toLatin1() + '/' + clave;
    const auto pedida = m_pedidas.constFind(id);
    if (pedida == m_pedidas.constEnd())
        m_pedidas.insert(id, m_fallos);
    else if (*pedida != m_fallos)
        return false; // the reader has not found something since then: maybe this
    m_porPedir.push_back({ficha.GetSucursal(), ficha.GetIDTabla(), indice, clave, posicion, columna});
    if (!m_pide.isActive())
        m_pide.start(m_primeraSinLeer < 0 ? 0 : msEsperaFilas);
    return true;
}

void LectorDeCeldas::LeeAparte()
{
    // A few at a time: people go on working meanwhile. The first one may work out what all others need.
    Calculados deTodas;
    // Values worked out are shared within this turn only. The old pointer comes back on every way
    // out, before `deTodas` is destroyed.
    const QScopedValueRollback<Calculados*> unaVez(Calculados::delHilo, &deTodas);
    // Has no end until the first cell is read, so each turn gets at least one done, however slow.
    // Then 20 ms remain for others.
    QDeadlineTimer hasta(QDeadlineTimer::Forever);
    const QPointer<LectorDeCeldas> vive(this);
    const LecturasRechazadas::Refresco porSuCuenta(m_procesador->GetLector()->GetNumero());
    while (vive && !m_porLeer.isEmpty() && !hasta.hasExpired()) {
        const QPair<zdir, int> celda = m_porLeer.takeFirst();
        // Taken before reading: if a table changes meanwhile, the cell stays out of date and is
        // read again.
        const int vuelta = m_vueltas.value(celda.second);
        const Lectura lectura;
        {
            // After a failure the next try gets only this short wait.
            const auto plazo = m_sinServidor ? std::make_unique<PlazoDeEspera>(msPrueba) : nullptr;
            m_lee(celda.first, celda.second);
        }
        // Reading may have destroyed this object, so no member may be touched before this test.
        if (!vive)
            return;
        if (hasta.isForever())
            hasta.setRemainingTime(20);
        m_sinServidor = lectura.FaltaServidor();
        // One less than the count never equals it, so a cell that missed the server stays out of
        // date.
        m_leidaEn[celda] = m_sinServidor ? vuelta - 1 : vuelta;
        if (m_sinServidor) { // the others would wait for it in vain, each for itself
            m_porLeer.clear();
            m_repasa.start(msEntreRepasos);
        }
        // The record under edit, when it is a new one, has the row below the list.
        const int posicion = celda.first ? m_procesador->GetTabladir().LocalizarDir(celda.first)
                                         : int(m_procesador->GetTabladir().count());
        if (posicion >= 0)
            Repinta(posicion, posicion);
    }
    if (!vive)
        return;
    // The rest gets a turn of its own, which lets waiting events in between.
    if (!m_porLeer.isEmpty()) {
        m_leeAparte.start(0);
        return;
    }
    // A pass of more than a second has turned cells away, so all are looked at again later. Ending
    // the clock lets the next pass begin.
    if (m_repasando.isValid() && m_repasando.hasExpired(msRepasoLargo))
        m_repasa.start(msEntreRepasos);
    m_repasando.invalidate();
}

QImage LectorDeCeldas::LeeDibujo(ZCClientFicha& ficha, const ZCIdentificadorPrimario& campo)
{
    // Contents never change under their key, and decoding them takes long. Each table has keys of its own.
    QString clave;
    ZCRegistro& registro = *ficha.GetRegistro();
    const ZCMainSucursalRunData& sucursal = *ficha.GetSucursal();
    // Changed contents no longer belong to the stored key, which would lead to the old picture.
    const bool editado = registro.GetCampoObjeto(campo) && registro.GetCampoObjeto(campo)->IsModified();
    if (!editado && !sucursal.EsTablaEnMemoria(ficha.GetIDTabla()))
        ficha.GetSucursal()->LoadCampoObjetoFromCache(&registro, campo, clave);
    // The cache's key is made distinct by instance and table. Without one, a hash of the contents
    // serves, so equal contents share a picture.
    if (!clave.isEmpty())
        clave += QStringLiteral("/%1/%2").arg(sucursal.GetInstancia()->m_numero).arg(ficha.GetIDTabla().GetTexto());
    else if (ficha.LoadCampoObjeto(campo)) // in memory, or not stored yet
        clave = QString::fromLatin1(
            QCryptographicHash::hash(registro.GetCampoObjeto(campo)->GetContenido().GetBytes(), QCryptographicHash::Md5)
                .toHex());
    if (const QImage* imagen = m_imagenes.object(clave))
        return *imagen;
    if (!ficha.LoadCampoObjeto(campo))
        return {};
    const QImage imagen = ImagenVisible(*registro.GetCampoObjeto(campo), m_lado);
    // Cost is counted in KiB and is at least 1: 256 by 256 pixels of 4 bytes cost 256 of the 65536
    // allowed. The cache owns its copy and may drop it at once, so the local one is returned.
    m_imagenes.insert(clave, new QImage(imagen), qMax(1, int(imagen.sizeInBytes() >> 10)));
    return imagen;
}

#include "moc_LectorDeCeldas.cpp"
