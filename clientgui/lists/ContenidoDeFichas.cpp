/*
 * Answers what to paint for a record and a formula from what is already in memory, and gathers
 * what is missing for later. Get looks among the values read apart, then in the record cache;
 * missing rows and linked records are asked of the list's reader, and what it cannot bring is read
 * by LeeAparte in short turns. Arrivals go to Repinta, which joins them into one range for the
 * signal leidas, after which the view can ask again. Init has to come first.
 */
#include "clientgui/lists/ContenidoDeFichas.h"

#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCThreadLectorClientLista.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/TablaEstatica.h"
#include "core/model/ZCImagen.h"
#include "core/store/ZCMapEstibador.h"

#include <QElapsedTimer>
#include <QPointer>

// Costs in this cache are in KiB, so 32 << 10 = 32768 lets pictures take 32 MiB.
ContenidoDeFichas::ContenidoDeFichas(QObject* padre) : QObject(padre), m_imagenes(32 << 10)
{
    for (QTimer* reloj : {&m_leeAparte, &m_repinta, &m_pideFilas})
        reloj->setSingleShot(true);
    m_repinta.setInterval(50);
    connect(&m_leeAparte, &QTimer::timeout, this, &ContenidoDeFichas::LeeAparte);
    connect(&m_repinta, &QTimer::timeout, this, [this] {
        // Both ends are reset before the signal, so that arrivals during it open a new range. The
        // list may have shrunk meanwhile: 0 to 90 in a list that now has 40 records becomes 0 to
        // 39.
        const int ultima = qMin(std::exchange(m_ultimaLeida, -1), int(m_procesador->GetTabladir().count()) - 1);
        const int primera = std::exchange(m_primeraLeida, -1);
        if (primera >= 0 && primera <= ultima)
            emit leidas(primera, ultima);
    });
    connect(&m_pideFilas, &QTimer::timeout, this, [this] {
        // A painting with many unread rows asks once, from the topmost: positions 12, 10 and 11
        // end in one LeeAntes(10).
        if (m_primeraSinLeer >= 0)
            m_procesador->LeeAntes(unsigned(std::exchange(m_primeraSinLeer, -1)));
    });
}

ContenidoDeFichas::~ContenidoDeFichas() = default;

void ContenidoDeFichas::Init(ZCProcesadorListaClient* procesador, const QVector<ZCFormula>& formulas)
{
    m_procesador = procesador;
    const ZCClientFicha* ficha = procesador->GetClientFicha();
    // A record of its own, so that reading for the painting does not move the one the processor
    // works with. The run variables are shared.
    m_ficha = std::make_unique<ZCClientFicha>(ficha->GetSucursal(), ficha->GetIDTabla());
    m_ficha->GetCalculador()->m_pVariables = procesador->m_pRunVariables;
    for (const ZCFormula& formula : formulas)
        m_contenidos.append(ContenidoResuelto(formula, procesador->GetTabla()));
    // The reader has to exist before it is connected, and it is started last so that no arrival is
    // missed.
    procesador->InitThreadLectorFichas();
    connect(procesador->GetLector(), &ZCThreadLectorClientLista::fichasLeidas, this, &ContenidoDeFichas::Repinta);
    connect(procesador->GetLector(), &ZCThreadLectorClient::celdillasLeidas, this, [this](int fila1, int, int fila2) {
        // A negative row tells of a failure without saying whose. The count makes Pide give up on
        // keys asked for before it, and all rows are painted again to find out which.
        if (fila1 < 0)
            ++m_fallos;
        Repinta(qMax(0, fila1), fila1 < 0 ? int(m_procesador->GetTabladir().count()) - 1 : fila2);
    });
    // Get looks in m_aparte first, so the old values of a changed record have to go, for each
    // formula.
    connect(procesador, &ZCProcesador::fichaChanged, this, [this](zdir dir) {
        for (int i = 0; i < m_contenidos.size(); ++i)
            m_aparte.remove({dir, i});
        const int posicion = m_procesador->GetTabladir().LocalizarDir(dir);
        if (posicion >= 0)
            Repinta(posicion, posicion);
    });
    procesador->StartThreadLectorFichas();
}

void ContenidoDeFichas::Recarga()
{
    // Timers already running do no harm: they find -1 or an empty queue. Pictures stay, since
    // their key goes with their contents.
    m_primeraSinLeer = m_primeraLeida = m_ultimaLeida = -1;
    m_pedidas.clear();
    m_aparte.clear();
    m_porLeer.clear();
}

void ContenidoDeFichas::Repinta(int primera, int ultima)
{
    // The range covers the gaps too: 5 to 5 and then 20 to 22 give 5 to 22.
    m_primeraLeida = m_primeraLeida < 0 ? primera : qMin(m_primeraLeida, primera);
    m_ultimaLeida = qMax(m_ultimaLeida, ultima);
    // A running timer is not started again, or a steady flow of arrivals would keep putting off
    // the painting.
    if (!m_repinta.isActive())
        m_repinta.start();
}

QVariant ContenidoDeFichas::Get(int posicion, int formula)
{
    static const QString enCamino = QStringLiteral("...");
    if (!m_procesador || posicion < 0 || unsigned(posicion) >= m_procesador->GetTabladir().count())
        return {};
    const zdir dir = m_procesador->GetTabladir().at(unsigned(posicion));
    const auto aparte = m_aparte.constFind({dir, formula});
    if (aparte != m_aparte.constEnd())
        return *aparte;
    const ContenidoResuelto& contenido = m_contenidos.at(formula);
    if (contenido.formula.isEmpty())
        return {};
    QVariant valor;
    Puerta([&] {
        if (!m_ficha->LeerFromCache(dir)) {
            const ZCCacheRegistrosTabla* cache = m_ficha->GetSucursal()->GetCacheRegistros(m_ficha->GetIDTabla());
            // There is no record to wait for: the value stays empty instead of "...", and nothing
            // is asked.
            if (!cache || cache->EsRegistroLibre(dir))
                return;
            m_primeraSinLeer = m_primeraSinLeer < 0 ? posicion : qMin(m_primeraSinLeer, posicion);
            m_pideFilas.start(0);
            valor = enCamino;
            return;
        }
        // Formulas see the number of records and the position counted from 1: the third of 40
        // gives 40 and 3.
        m_ficha->GetCalculador()->SetVariableSistema(0, m_procesador->GetTabladir().count());
        m_ficha->GetCalculador()->SetVariableSistema(1, unsigned(posicion + 1));
        const EEstado estado = Mira(contenido, posicion, formula);
        valor = estado == Esta ? Lee(contenido) : QVariant(enCamino);
        if (estado == PideAparte) {
            // A cell may be painted several times before its turn, but waits in the queue once.
            if (!m_porLeer.contains({dir, formula}))
                m_porLeer.append({dir, formula});
            m_leeAparte.start(0);
        }
    });
    return valor;
}

ContenidoDeFichas::EEstado ContenidoDeFichas::Mira(const ContenidoResuelto& contenido, int posicion, int formula)
{
    // The path does not know which cell it is walked for, so position and formula are added here
    // for the reader.
    const auto pide = [&](ZCClientFicha& ficha, const ZCIdentificadorPrimario& indice, const QByteArray& clave) {
        return Pide(ficha, indice, clave, posicion, formula);
    };
    switch (contenido.camino.Mira(*m_ficha, pide)) {
    case CaminoCampo::Listo: return Esta;
    case CaminoCampo::Falta: return EnCamino;
    case CaminoCampo::Server: break;
    }
    return PideAparte;
}

bool ContenidoDeFichas::Pide(ZCClientFicha& ficha, const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                             int posicion, int formula)
{
    const QByteArray id = ficha.GetIDTabla().GetTexto().toLatin1() + '/' + indice.GetTexto().toLatin1() + '/' + clave;
    const auto pedida = m_pedidas.constFind(id);
    // The first request notes the failures counted so far. Asked at 2 failures, a key can be
    // queued again while the count is 2; at 3 this returns false, which sends the cell to
    // LeeAparte instead of waiting forever.
    if (pedida == m_pedidas.constEnd())
        m_pedidas.insert(id, m_fallos);
    else if (*pedida != m_fallos)
        return false; // the reader has not found something since then: maybe this
    // Without an index the key is that of an object; with one, it finds a record of the table.
    if (indice.IsEmpty())
        m_procesador->AddColaThreadLectorObjetos(&ficha, QString::fromLatin1(clave), posicion, formula);
    else
        m_procesador->AddColaThreadLectorFichasVarias(&ficha, indice, clave, posicion, formula);
    return true;
}

void ContenidoDeFichas::LeeAparte()
{
    // A few at a time: people go on working meanwhile.
    QElapsedTimer reloj;
    reloj.start();
    // Reading may let other code run that destroys this object, so no member is touched afterwards
    // until this has been tested.
    const QPointer<ContenidoDeFichas> vive(this);
    while (vive && !m_porLeer.isEmpty() && reloj.elapsed() < 20) {
        // Taken out before the read, during which Recarga may empty the queue.
        const QPair<zdir, int> celda = m_porLeer.takeFirst();
        QVariant valor;
        Puerta([&] {
            if (m_ficha->Leer(celda.first))
                valor = Lee(m_contenidos.at(celda.second));
        });
        if (!vive)
            return;
        // A failed read is kept too, as an empty value; otherwise each painting would ask for it
        // again.
        m_aparte.insert(celda, valor);
        // Cells are kept by record, not by position, because the list may have been reordered
        // meanwhile.
        const int posicion = m_procesador->GetTabladir().LocalizarDir(celda.first);
        if (posicion >= 0)
            Repinta(posicion, posicion);
    }
    if (vive && !m_porLeer.isEmpty())
        m_leeAparte.start(0);
}

QVariant ContenidoDeFichas::Lee(const ContenidoResuelto& contenido)
{
    // Without a route the formula is calculated; with one, the links are followed to the last
    // record and its field i is read.
    if (contenido.ruta.isEmpty())
        return TextoVisible(m_ficha->GetCalculador()->Calcular(contenido.formula));
    int i = -1;
    auto* final = qobject_cast<ZCClientFicha*>(m_ficha->Sigue(contenido.ruta, i));
    const ZCDisenoTabla::Campo* campo = final ? final->GetRegistro()->GetDiseno().BuscaCampo(i) : nullptr;
    if (!campo)
        return QString();
    // For a field with a static table, 1 gives the name of the item and other values its picture.
    if (contenido.especial) {
        QString texto;
        final->GetCampo(i, texto);
        const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTablaEstatica, campo->tablaEstatica);
        const ZCIdentificadorPrimario item(texto);
        if (contenido.especial == 1)
            return tabla ? GetNombreItemTablaEstatica(tabla, item) : QString();
        const ZCImagen* imagen = tabla ? GetImagenItemTablaEstatica(tabla, item) : nullptr;
        return imagen ? imagen->GetImage() : QImage();
    }
    if (campo->EsObjeto() && campo->objeto == coDibujo)
        return LeeDibujo(*final, campo->id);
    if (!campo->EsObjeto())
        return TextoVisible(*final, i);
    constexpr int maximo = 100, maximoEnriquecido = 150;
    QString texto;
    final->GetCampo(i, texto);
    // Rich text has a higher threshold but the same cut: 120 characters stay whole, 160 become 100
    // and the dots.
    if (texto.size() > (campo->objeto == coTextoEnriquecido ? maximoEnriquecido : maximo))
        texto = texto.left(maximo) + tr("...");
    return texto;
}

QVariant ContenidoDeFichas::LeeDibujo(ZCClientFicha& ficha, const ZCIdentificadorPrimario& campo)
{
    // Contents never change under their key, and decoding them takes long.
    QString clave;
    ficha.GetSucursal()->LoadCampoObjetoFromCache(ficha.GetRegistro(), campo, clave);
    if (const QImage* imagen = m_imagenes.object(clave))
        return *imagen;
    if (!ficha.LoadCampoObjeto(campo))
        return QImage();
    const QImage imagen = ficha.GetRegistro()->GetCampoObjeto(campo)->GetImage();
    // Without a key it could not be found again, and a null picture is left out so that a later
    // call tries once more. The cache owns the copy; 800 x 600 at 4 bytes a pixel costs 1875, and
    // the smallest costs 1.
    if (!clave.isEmpty() && !imagen.isNull())
        m_imagenes.insert(clave, new QImage(imagen), qMax(1, int(imagen.sizeInBytes() >> 10)));
    return imagen;
}

#include "moc_ContenidoDeFichas.cpp"
