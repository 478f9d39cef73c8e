/*
 * Keeps the undo and redo stacks of an image canvas, and the actions and menus that show them. A
 * stroke is recorded in steps: the picture is copied when it begins, the touched area grows while
 * it is drawn, and its end turns both into one record. Other edits are recorded in a single call,
 * before they change the picture. Undoing and redoing move records from one stack to the other and
 * apply them on the way. Changed then refreshes texts, enabled states and menus.
 */
#include "devgui/image/ZCImageEditorDeshacer.h"

#include "devgui/image/ZCImageEditorCanvas.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <cstring>
#include <utility>

ZCImageEditorDeshacer::ZCImageEditorDeshacer(ZCImageEditorCanvas* canvas) : QObject(canvas), m_lienzo(canvas)
{
    connect(this, &ZCImageEditorDeshacer::Changed, this, &ZCImageEditorDeshacer::UpdateActions);
}

// Strokes

void ZCImageEditorDeshacer::BeginAddOperacionDeshacer(Operacion::EOperacionImagen operacion)
{
    const QImage& imagen = m_lienzo->GetParaPintar();
    // Into memory that is there already: shared pixels would all be copied at the first dot, into fresh memory.
    if (m_foto.size() == imagen.size() && m_foto.format() == imagen.format())
        std::memcpy(m_foto.bits(), imagen.constBits(), std::size_t(imagen.sizeInBytes()));
    else
        m_foto = imagen.copy();
    // What the last stroke left must go, or its area and its runs would end up in the record of
    // this one.
    m_trozo = QRect();
    m_relleno = {};
    m_pendiente = operacion;
}

void ZCImageEditorDeshacer::CalculaRectanguloDeshacer(int x, int y, int border)
{
    // Both corners are inside: a border of 2 around (10, 10) gives 8 to 12, five pixels a side,
    // and a border of 0 the pixel alone. The area may reach beyond the picture, as the record
    // clips it.
    m_trozo |= QRect(QPoint(x - border, y - border), QPoint(x + border, y + border));
}

void ZCImageEditorDeshacer::SetRelleno(Operacion::Relleno relleno)
{
    if (relleno.tramos.empty())
        return;
    m_trozo = relleno.GetRect();
    // A run takes three ints and a pixel four bytes. With 4-byte ints, an area of 100 x 100 is
    // 40000 bytes, so up to 3333 runs are kept; with more, the piece cut from m_foto serves
    // instead.
    if (relleno.GetBytes() < qint64(sizeof(QRgb)) * m_trozo.width() * m_trozo.height())
        m_relleno = std::move(relleno);
}

void ZCImageEditorDeshacer::TerminaPendiente()
{
    if (!HayPendiente())
        return;
    // Cleared before Apila, which emits Changed: whoever listens must find no stroke pending.
    const Operacion::EOperacionImagen operacion = m_pendiente;
    m_pendiente = Operacion::opNinguna;
    Apila(operacion, false);
}

void ZCImageEditorDeshacer::AbandonaPendiente()
{
    if (!HayPendiente())
        return;
    // A passing record, made from the copy and the touched area, puts the pixels back. It enters
    // no stack, so what could be redone stays.
    Operacion(*m_lienzo, m_pendiente, m_foto, m_trozo, false).AplicaOperacion(*m_lienzo);
    // Apila prefers runs whenever there are any, so these would be taken for the next operation.
    m_relleno = {};
    m_pendiente = Operacion::opNinguna;
}

// Stacks

void ZCImageEditorDeshacer::Apila(Operacion::EOperacionImagen operacion, bool entera)
{
    // Room is made before the push, so the stack does not grow beyond Limite.
    while (m_deshacer.size() >= Limite)
        OlvidaPrimera();
    m_lienzo->m_modificada = true;
    // The undone operations start from a picture that the new one replaces, and cannot be applied
    // after it.
    m_rehacer.clear();
    m_deshacer.push_back(m_relleno.tramos.empty()
                             ? std::make_unique<Operacion>(*m_lienzo, operacion, m_foto, m_trozo, entera)
                             : std::make_unique<Operacion>(operacion, std::exchange(m_relleno, {})));
    qint64 bytes = 0;
    for (const auto& una : m_deshacer)
        bytes += una->GetBytes();
    // The size of the oldest is subtracted before the loop step drops it. Three records of 400 MiB
    // make 1200, over the 1024 allowed, so one goes and 800 remain. The newest stays even when it
    // is too big by itself.
    for (; bytes > m_bytesMaximos && m_deshacer.size() > 1; OlvidaPrimera())
        bytes -= m_deshacer.front()->GetBytes();
    emit Changed();
}

void ZCImageEditorDeshacer::OlvidaPrimera()
{
    m_deshacer.pop_front();
    m_perdidas = true;
}

void ZCImageEditorDeshacer::AddOperacionDeshacer(Operacion::EOperacionImagen operacion, bool entera)
{
    // A stroke still pending was drawn earlier, so its record has to lie below the new one.
    TerminaPendiente();
    Apila(operacion, entera);
}

void ZCImageEditorDeshacer::Olvida()
{
    // The pending stroke is dropped without putting its pixels back, unlike in AbandonaPendiente.
    m_pendiente = Operacion::opNinguna;
    m_deshacer.clear();
    m_rehacer.clear();
    m_perdidas = false;
    emit Changed();
}

void ZCImageEditorDeshacer::Pasa(Pila& de, Pila& a, int niveles)
{
    // Taking from one end and adding at the same end turns the order round: of 1, 2, 3, two levels
    // leave 1 here and 3, 2 there, so 2 is the next to come back. Too many levels just empty the
    // stack.
    for (; niveles > 0 && !de.empty(); --niveles) {
        std::unique_ptr<Operacion> operacion = std::move(de.back());
        de.pop_back();
        operacion->AplicaOperacion(*m_lienzo);
        a.push_back(std::move(operacion));
    }
}

void ZCImageEditorDeshacer::Deshacer(int nNivel)
{
    m_lienzo->TerminaTrazo();
    Pasa(m_deshacer, m_rehacer, nNivel);
    // An empty stack means the first state only if no record was dropped from its front.
    if (m_deshacer.empty() && !m_perdidas)
        m_lienzo->m_modificada = false;
    m_lienzo->UpdateImagen();
    emit Changed();
}

void ZCImageEditorDeshacer::Rehacer(int nNivel)
{
    m_lienzo->TerminaTrazo();
    // Asked before Pasa, which may empty the stack.
    if (!m_rehacer.empty())
        m_lienzo->m_modificada = true;
    Pasa(m_rehacer, m_deshacer, nNivel);
    m_lienzo->UpdateImagen();
    emit Changed();
}

// Actions

static QString TextoDeNivel(const QString& orden, const ZCImageEditorDeshacer::Pila& pila)
{
    return pila.empty() ? orden : orden + QLatin1Char(' ') + pila.back()->GetDescripcionOperacion();
}

void ZCImageEditorDeshacer::UpdateActions()
{
    emit EnableDeshacerChanged(!m_deshacer.empty());
    emit EnableRehacerChanged(!m_rehacer.empty());
    emit TextoDeshacerChanged(TextoDeNivel(tr("Deshacer"), m_deshacer));
    emit TextoRehacerChanged(TextoDeNivel(tr("Rehacer"), m_rehacer));
}

QAction* ZCImageEditorDeshacer::CreaAction(QObject* parent, bool deshacer)
{
    auto* accion = new ZCActionDeshacer(
        GetGestorRecursos()->GetIcono(deshacer ? ZCGestorRecursos::tg_deshacer : ZCGestorRecursos::tg_rehacer),
        deshacer ? tr("Deshacer") : tr("Rehacer"), parent);
    auto* menu = new ZCMenuDeshacer(this, deshacer);
    accion->setMenu(menu);
    connect(accion, &QObject::destroyed, menu, &QObject::deleteLater); // actions do not own theirs
    accion->setEnabled(false);
    if (deshacer) {
        // The lambda drops the checked flag of triggered, which would otherwise convert to a
        // number of levels.
        connect(accion, &QAction::triggered, this, [this] { Deshacer(); });
        connect(this, &ZCImageEditorDeshacer::TextoDeshacerChanged, accion, &ZCActionDeshacer::SetTextSlot);
        connect(this, &ZCImageEditorDeshacer::EnableDeshacerChanged, accion, &QAction::setEnabled);
    } else {
        connect(accion, &QAction::triggered, this, [this] { Rehacer(); });
        connect(this, &ZCImageEditorDeshacer::TextoRehacerChanged, accion, &ZCActionDeshacer::SetTextSlot);
        connect(this, &ZCImageEditorDeshacer::EnableRehacerChanged, accion, &QAction::setEnabled);
    }
    return accion;
}

ZCMenuDeshacer::ZCMenuDeshacer(ZCImageEditorDeshacer* historia, bool deshacer)
    : m_historia(historia), m_esDeshacer(deshacer)
{
    connect(historia, &ZCImageEditorDeshacer::Changed, this, &ZCMenuDeshacer::UpdateItems);
}

void ZCMenuDeshacer::UpdateItems()
{
    clear();
    const ZCImageEditorDeshacer::Pila& pila = m_historia->GetPila(m_esDeshacer);
    int nivel = 0;
    // From the back, so that the first entry is level 1 and the third one takes three operations
    // along.
    for (auto operacion = pila.rbegin(); operacion != pila.rend(); ++operacion) {
        ++nivel;
        QAction* accion = addAction(GetGestorRecursos()->GetIconoDeRuta((*operacion)->GetIconoOperacion()),
                                    (*operacion)->GetDescripcionOperacion());
        // From the event loop: the menu is made anew by it.
        connect(
            accion, &QAction::triggered, m_historia,
            [historia = m_historia, deshacer = m_esDeshacer, nivel] {
                if (deshacer)
                    historia->Deshacer(nivel);
                else
                    historia->Rehacer(nivel);
            },
            Qt::QueuedConnection);
    }
}

#include "moc_ZCImageEditorDeshacer.cpp"
