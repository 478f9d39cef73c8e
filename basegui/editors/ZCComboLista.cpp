#include "basegui/editors/ZCComboLista.h"

#include "basegui/editors/ZCTecleado.h"

#include <QAbstractItemView>
#include <QApplication>
#include <QKeyEvent>
#include <QPointer>

void ZCComboLista::showPopup()
{
    QComboBox::showPopup();
    // The list makes its first row current by itself, without marking it: Return would choose it.
    if (currentIndex() < 0)
        view()->setCurrentIndex({});
    view()->installEventFilter(this); // before that of Qt
}

/// By Tab, or by the letter of a button: that is asked for first, and not heard while a list is open.
static bool SigueFuera(const QEvent* evento)
{
    const auto tecla = [evento] { return static_cast<const QKeyEvent*>(evento); };
    if (evento->type() == QEvent::KeyPress)
        return tecla()->key() == Qt::Key_Tab || tecla()->key() == Qt::Key_Backtab;
    return evento->type() == QEvent::ShortcutOverride && tecla()->modifiers() == Qt::AltModifier &&
           !tecla()->text().isEmpty();
}

bool ZCComboLista::eventFilter(QObject* lista, QEvent* evento)
{
    if (!SigueFuera(evento))
        return QComboBox::eventFilter(lista, evento);
    const QPointer<QWidget> vive(this); // whoever hears of the row may close the form
    if (view()->currentIndex().row() != currentIndex()) {
        QKeyEvent elige(QEvent::KeyPress, Qt::Key_Return, Qt::NoModifier);
        QCoreApplication::sendEvent(lista, &elige);
    }
    if (vive)
        hidePopup();
    if (vive && evento->type() == QEvent::KeyPress)
        QCoreApplication::sendEvent(this, evento);
    return true;
}

bool ZCComboLista::event(QEvent* evento) { return RechazaSinNumeros(evento) || QComboBox::event(evento); }

void ZCComboLista::keyPressEvent(QKeyEvent* evento)
{
    // Qt would look for what begins with Ctrl+A, and with all that is typed after it.
    const QString texto = evento->text();
    const bool orden = evento->modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier);
    if (!isEditable() && !texto.isEmpty() && (orden || !texto.at(0).isPrint())) {
        evento->ignore();
        return;
    }
    // Who comes by with the arrows sees what there is to choose from.
    if (PasaDeLargo(evento))
        return count() && (evento->key() == Qt::Key_Up || evento->key() == Qt::Key_Down) ? showPopup()
                                                                                         : evento->ignore();
    PasoAPaso(evento);
    const bool sigue = m_tecleado.isValid() && !m_tecleado.hasExpired(QApplication::keyboardInputInterval());
    if (!evento->text().trimmed().isEmpty() || sigue)
        m_tecleado.start();
    if (isEditable() || !sigue || evento->key() != Qt::Key_Space)
        return QComboBox::keyPressEvent(evento);
    // Alone it opens the list.
    QKeyEvent letra(evento->type(), Qt::Key_unknown, evento->modifiers(), evento->text());
    QComboBox::keyPressEvent(&letra);
}
