/*
 * Tells what a scanner sends from typing, and finds the place for each code. MiraSiLee follows the
 * keys as they come in, and Decide shrinks a recognised burst to one entry of m_cola, the Return
 * or Tab that carries the code. DaCodigo then looks at the first entry: it sets the code aside,
 * announces it to the list, has it written, or drops it with a beep. RecuperaCodigos puts those
 * set aside back in front.
 */
#include "devgui/shell/AplicacionEnOrden.h"
#include "devgui/shell/RecibeCodigos.h"

#include <QAbstractButton>
#include <QAbstractItemView>
#include <QComboBox>
#include <QKeyEvent>
#include <QLineEdit>
#include <QListView>
#include <QMenu>
#include <QMessageBox>
#include <QSpinBox>
#include <QTreeView>

#include <algorithm>
#include <utility>

// What a scanner reads. Whoever holds it looks at the goods, and not at where the keyboard is. So keys that may be a
// code wait until the next one has not come as fast, and a code until its list is ready.

/// Where people write in a cell, and Return would open it or press a button of the form around.
static bool SeEscribeEnCeldas(const QAbstractItemView* tabla)
{
    const QModelIndex actual = tabla->currentIndex();
    bool escrita = !actual.isValid();
    for (int i = 0; !escrita && tabla->editTriggers() && i < tabla->model()->columnCount(actual.parent()); ++i)
        escrita = actual.siblingAtColumn(i).flags() & Qt::ItemIsEditable;
    return escrita && !qobject_cast<const QTreeView*>(tabla) && !qobject_cast<const QListView*>(tabla);
}

void AplicacionEnOrden::SeAnadeEn(QWidget* lista)
{
    if (AplicacionEnOrden* aplicacion = Get()) {
        // A list that is registered again moves to the end, where GetLista looks first; entries
        // whose widget is gone have become null and go, too.
        aplicacion->m_listas.removeAll(lista);
        aplicacion->m_listas.removeAll(nullptr);
        aplicacion->m_listas.append(lista);
    }
}

QWidget* AplicacionEnOrden::GetLista() const
{
    const QWidget* ventana = activeModalWidget() ? activeModalWidget() : activeWindow();
    const auto hallada = std::find_if(m_listas.rbegin(), m_listas.rend(), [ventana](const QPointer<QWidget>& lista) {
        return lista && lista->isVisible() && lista->isEnabled() && lista->window() == ventana;
    });
    return hallada == m_listas.rend() ? nullptr : hallada->data();
}

AplicacionEnOrden::EAdonde AplicacionEnOrden::GetAdonde() const
{
    const QWidget* conTeclado = focusWidget();
    if (GetLista()) {
        // Such as a serial number.
        const auto* linea = activePopupWidget() ? nullptr : qobject_cast<const QLineEdit*>(conTeclado);
        return linea && !linea->isReadOnly() && linea->text().isEmpty() ? AlTeclado : ALaLista;
    }
    // Nothing is pressed, answered, chosen or opened by it.
    const bool pulsa = qobject_cast<const QAbstractButton*>(conTeclado) ||
                       qobject_cast<const QMenu*>(activePopupWidget()) ||
                       qobject_cast<const QMessageBox*>(activeModalWidget());
    const auto* desplegable = qobject_cast<const QComboBox*>(conTeclado);
    const bool elige = (desplegable && !desplegable->isEditable()) || qobject_cast<const QSpinBox*>(conTeclado);
    const auto* tabla = qobject_cast<const QAbstractItemView*>(conTeclado);
    const bool lee = conTeclado && (conTeclado->property("readOnly").toBool() || (tabla && SeEscribeEnCeldas(tabla)));
    return pulsa || elige || lee ? ANadie : AlTeclado;
}

QWidget* AplicacionEnOrden::GetDialogoVisto(const SucesoX& tecla) const
{
    // The keys of a burst share the dialog that its first key saw, even if a message opens
    // halfway.
    if (!m_cola.isEmpty() && m_cola.last().porVer)
        return m_cola.last().donde;
    QWidget* dialogo = activeModalWidget();
    const auto aparicion = m_apariciones.constFind(dialogo);
    // The signed difference still holds when the 32-bit clock wraps: a key at 5 and a dialog
    // visible since 4294967291 give 10, so it had been seen.
    const bool visto = aparicion == m_apariciones.constEnd() || !tecla.hora ||
                       qint32(tecla.hora + m_desfase - aparicion->visible) >= 0;
    return visto ? dialogo : nullptr;
}

void AplicacionEnOrden::MiraSiLee(const SucesoX& tecla, bool sostenida)
{
    if (!m_rafaga.Sigue(tecla.hora)) {
        const bool quieta = m_cola.isEmpty() && m_reposo && EstaEnReposo();
        const auto aLaVista = [](const QPointer<QWidget>& lista) { return lista && lista->isVisible(); };
        // Settled at the first key and kept for the whole burst. Nothing is held back when the
        // program is idle and the code would go to the keyboard anyway.
        m_retiene = std::any_of(m_listas.begin(), m_listas.end(), aLaVista) && (!quieta || GetAdonde() != AlTeclado);
        Decide(); // those before may still wait
    }
    m_rafaga.Anade(m_x->GetSimbolo(tecla), tecla.hora);
    if (sostenida)
        m_rafaga.Termina();
    if (!m_rafaga.PuedeSerLectura())
        Decide();
    m_desdeRafaga.start();
}

void AplicacionEnOrden::Decide()
{
    // Asked before Termina ends the burst. In a code, key, click, key, Return then becomes key,
    // key, Return, click.
    const bool leido = m_rafaga.EsLectura();
    m_rafaga.Termina();
    const auto porVer = [](const Pendiente& p) { return p.porVer; };
    // Who has clicked in the midst of it did not wait for its end.
    if (leido)
        std::stable_partition(std::find_if(m_cola.begin(), m_cola.end(), porVer), m_cola.end(), porVer);
    // Of 1, 2 and Return only Return stays, with the code 12. Going backwards keeps the indices
    // still to come valid. An entry that is on its way by the X server cannot be taken out, so it
    // is marked as forgotten.
    for (int i = m_cola.size() - 1; i >= 0; --i) {
        Pendiente& tecla = m_cola[i];
        if (!std::exchange(tecla.porVer, false))
            continue;
        if (!leido)
            tecla.codigo.clear();
        else if (tecla.codigo.isEmpty() && !(m_enviado && i == 0))
            m_cola.removeAt(i);
        else
            tecla.olvidado = tecla.codigo.isEmpty();
    }
}

bool AplicacionEnOrden::DaCodigo()
{
    Pendiente& tecla = m_cola.first();
    if (tecla.porVer)
        return m_desdeRafaga.elapsed() >= m_rafaga.GetEspera();
    if (tecla.codigo.isEmpty())
        return true;
    const QWidget* dialogo = activeModalWidget();
    if (dialogo && dialogo != tecla.donde) {
        m_apartados.append(m_cola.takeFirst());
        return false;
    }
    const EAdonde adonde = GetAdonde();
    QWidget* lista = adonde == ALaLista ? GetLista() : nullptr;
    auto* recibe = dynamic_cast<RecibeCodigos*>(lista);
    // The notice holds for one call. The first call has the list prepare itself and leaves the
    // code in the queue; the next one writes it if the list waits for it by then, and otherwise
    // ends in the beep.
    const bool avisada = std::exchange(m_avisada, false);
    if (adonde == AlTeclado || (recibe && avisada && recibe->EsperaCodigo())) {
        m_ultimaTecla = {}; // its Return is no second one
        // The entry stays first without its code, so a later call lets it through as a plain
        // Return or Tab behind the letters.
        const QString codigo = std::exchange(tecla.codigo, {});
        const auto escribe = [codigo] {
            QKeyEvent letras(QEvent::KeyPress, Qt::Key_unknown, Qt::NoModifier, codigo);
            if (QWidget* aqui = focusWidget())
                sendEvent(aqui, &letras);
        };
        QMetaObject::invokeMethod(this, escribe, Qt::QueuedConnection);
    } else if (recibe && !avisada) {
        m_avisada = true;
        const auto prepara = [recibe] {
            while (activePopupWidget() && activePopupWidget()->close()) {
            }
            recibe->PreparaCodigo();
        };
        // Posted to the list itself: if that is destroyed first, Qt drops the call, and recibe is
        // not touched.
        QMetaObject::invokeMethod(lista, prepara, Qt::QueuedConnection);
    } else {
        // The others that have been read have nowhere to go either.
        beep();
        const auto leida = [](const Pendiente& p) { return !p.porVer && !p.codigo.isEmpty(); };
        m_cola.erase(std::remove_if(m_cola.begin(), m_cola.end(), leida), m_cola.end());
        return false;
    }
    EmpiezaTrabajo();
    return false;
}

void AplicacionEnOrden::RecuperaCodigos()
{
    const QWidget* dialogo = activeModalWidget();
    // Nothing may get in front of an entry that the X server still has. All return together, ahead
    // of later typing; DaCodigo sets aside again what belongs to another dialog.
    if (!m_enviado && !m_apartados.isEmpty() && (!dialogo || dialogo == m_apartados.first().donde))
        m_cola = std::exchange(m_apartados, {}) + m_cola;
}
