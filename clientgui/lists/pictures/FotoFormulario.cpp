/*
 * Turns the records of a list into pictures by bringing one hidden form to each record and
 * grabbing it. Get answers at once from the cache and queues what is missing or old; a timer then
 * runs Hace, which works through the queue from its end and signals each finished picture, so that
 * whoever paints can call Get again. Pictures with lists in them are taken repeatedly until they
 * settle, and the rest of the queue waits meanwhile. Init has to come first, since it provides the
 * processor and the form.
 */
#include "clientgui/lists/pictures/FotoFormulario.h"

#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/ContenidoDeFichas.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCThreadLectorClientLista.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Control.h"
#include "core/kinds/Formulario.h"

#include <QElapsedTimer>

#include <algorithm>
#include <utility>

/// In the meantime the lists in a form come by what they show.
static constexpr int msEntreFotos = 60;

FotoFormulario::FotoFormulario(QObject* padre) : QObject(padre), m_contenido(new ContenidoDeFichas(this)), m_fotos(100)
{
    m_hace.setSingleShot(true);
    connect(&m_hace, &QTimer::timeout, this, &FotoFormulario::Hace);
    connect(m_contenido, &ContenidoDeFichas::leidas, this, [this] {
        if (!m_hace.isActive())
            m_hace.start(0);
    });
}

// The form has no parent that would delete it.
FotoFormulario::~FotoFormulario() { delete m_formulario; }

void FotoFormulario::Init(ZCProcesadorListaClient* procesador, const ZCMapObjeto* formulario)
{
    m_procesador = procesador;
    m_objeto = formulario;
    m_tamano = {GetAnchoFormulario(formulario), GetAltoFormulario(formulario)};
    // What the controls show and what decides whether they are visible is handed over, so that it
    // can be read before the form needs it.
    QVector<ZCFormula> formulas;
    for (const ZCMapObjeto* control : GetSubObjetos(formulario, moControl))
        for (const ZCFormula& formula : {GetContenidoControl(control), GetCondicionVisibleControl(control)})
            if (!formula.isEmpty())
                formulas.append(formula);
    m_contenido->Init(procesador, formulas);
    // The old picture stays; the signal leads to a new Get, and that one queues the record.
    connect(procesador, &ZCProcesador::fichaChanged, this, [this](zdir dir) {
        Envejece(dir);
        const int posicion = m_procesador->GetTabladir().LocalizarDir(dir);
        if (posicion >= 0)
            emit hecha(posicion);
    });
}

void FotoFormulario::SetTamano(const QSize& tamano)
{
    if (m_tamano == tamano || tamano.isEmpty())
        return;
    m_tamano = tamano;
    for (zdir dir : m_fotos.keys())
        Envejece(dir);
}

void FotoFormulario::Envejece(zdir dir)
{
    if (Foto* foto = m_fotos.object(dir))
        foto->vieja = true;
}

void FotoFormulario::Recarga()
{
    m_contenido->Recarga();
    m_pedidas.clear();
    for (zdir dir : m_fotos.keys())
        Envejece(dir);
}

QPixmap FotoFormulario::Get(int posicion)
{
    if (!m_procesador || posicion < 0 || unsigned(posicion) >= m_procesador->GetTabladir().count())
        return {};
    const zdir dir = m_procesador->GetTabladir().at(unsigned(posicion));
    const Foto* foto = m_fotos.object(dir);
    if (!foto || foto->vieja) {
        // Moves a repeated request to the end: after 5, 8 and 5 the queue is 8, 5, and 5 is done
        // first.
        m_pedidas.removeOne(dir);
        m_pedidas.append(dir);
        // Who scrolls on does not wait for what has gone by.
        if (m_pedidas.size() > m_fotos.maxCost())
            m_pedidas.removeFirst();
        if (!m_hace.isActive())
            m_hace.start(0);
    }
    return foto ? foto->imagen : QPixmap();
}

void FotoFormulario::Hace()
{
    // Bringing the form to a record may let events through, and the timer must not start a second
    // round on the same form.
    if (m_haciendo)
        return;
    constexpr int turno = 20; // ms; people go on working meanwhile
    const QPointer<FotoFormulario> vive(this);
    if (m_aMedias && Repite())
        return;
    QElapsedTimer reloj;
    reloj.start();
    // The queue can shrink within a round. After taking out number 4 of five, qMin(4, 4) - 1 goes
    // on with 3; if a receiver of the signal has emptied it, the result is -1 and the loop ends.
    for (int i = m_pedidas.size() - 1; i >= 0; i = qMin(i, m_pedidas.size()) - 1) {
        if (reloj.elapsed() > turno) {
            m_hace.start(0);
            return;
        }
        const zdir dir = m_pedidas.at(i);
        const int posicion = m_procesador->GetTabladir().LocalizarDir(dir);
        if (posicion >= 0 && !m_contenido->TieneFicha(posicion))
            continue; // it will be told
        m_pedidas.removeAt(i);
        if (posicion < 0)
            continue;
        auto* foto = new Foto;
        m_haciendo = true;
        if (Lleva(dir) && vive && m_formulario) {
            m_formulario->resize(m_tamano);
            foto->imagen = m_formulario->grab();
        }
        if (!vive) {
            delete foto;
            return;
        }
        m_haciendo = false;
        // The cache owns the picture from here on. A record that could not be shown gets an empty
        // one, which is not old, so it is not tried again until something ages it.
        m_fotos.insert(dir, foto);
        if (m_formulario && m_formulario->findChild<ZCPVControlLista*>()) {
            m_aMedias = dir;
            m_veces = 0;
            m_hace.start(msEntreFotos);
        }
        // A receiver may delete this object. With a picture half done the round ends too, as the
        // form has to stay at that record for Repite.
        emit hecha(posicion);
        if (!vive || m_aMedias)
            return;
    }
}

bool FotoFormulario::Repite()
{
    constexpr int bastantes = 100; // something in it may move for ever
    Foto* foto = m_fotos.object(m_aMedias);
    // Also ends when the cache has dropped the picture or the form has moved on. A hundred repeats
    // at 60 ms make at least six seconds.
    if (!foto || !m_formulario || m_formulario->GetDir() != m_aMedias || ++m_veces > bastantes) {
        m_aMedias = 0;
        return false;
    }
    const QPixmap antes = std::exchange(foto->imagen, m_formulario->grab());
    const QList<ZCPVControlLista*> listas = m_formulario->findChildren<ZCPVControlLista*>();
    const bool leen = std::any_of(listas.cbegin(), listas.cend(), [](const ZCPVControlLista* lista) {
        return lista->GetLista() && lista->GetLista()->GetLector() && lista->GetLista()->GetLector()->EstaEnMarcha();
    });
    // Finished only when no list is reading and two pictures in a row are equal.
    const bool otra = foto->imagen.toImage() != antes.toImage();
    const int posicion = otra ? m_procesador->GetTabladir().LocalizarDir(m_aMedias) : -1;
    if (!otra && !leen)
        m_aMedias = 0;
    else
        m_hace.start(msEntreFotos);
    // The signal comes last and only with a changed picture. The result is then true, and Hace
    // leaves without touching members that may be gone.
    if (posicion >= 0)
        emit hecha(posicion);
    return otra || leen;
}

bool FotoFormulario::Lleva(zdir dir)
{
    if (m_formulario && !m_unaPorFicha) {
        m_formulario->SetDir(dir);
        // Handlers in the form may have closed it or kept it from going to the record.
        return m_formulario && m_formulario->GetDir() == dir;
    }
    delete m_formulario;
    return NaceCon(dir);
}

bool FotoFormulario::NaceCon(zdir dir)
{
    ZCProcesadorFichaClient* procesador =
        static_cast<ZCProcesadorFichaClient*>(m_procesador->CrearProcesadorFichaMismaTabla());
    procesador->InitObjetoMain(m_objeto);
    bool leida = false;
    Puerta([&] { leida = procesador->GetFicha()->Leer(dir); });
    if (!leida) {
        delete procesador;
        return false;
    }
    const QPointer<ZCPVControlFormulario> formulario(new ZCPVControlFormulario);
    // Set before InitProcesador, which may run handlers: should this object die meanwhile, its
    // destructor takes the form along, and the local pointer turns null.
    m_formulario = formulario;
    formulario->SetSoloFoto();
    formulario->setFrameShape(QFrame::NoFrame);
    const bool empieza = formulario->InitProcesador(procesador);
    // Handlers of the start run once per form. If there are any, SetDir would not repeat them for
    // the next record, so Lleva makes a new form each time.
    if (!empieza)
        delete formulario;
    else if (formulario)
        m_unaPorFicha = formulario->BuscaMapEventoSlot(sgPostInicializado, {}) ||
                        formulario->BuscaMapEventoSlot(sgPreInicializacion, {});
    return empieza && formulario;
}

#include "moc_FotoFormulario.cpp"
