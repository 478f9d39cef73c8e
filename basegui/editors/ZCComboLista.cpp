#include "basegui/editors/ZCComboLista.h"

#include <QAbstractItemView>
#include <QApplication>
#include <QKeyEvent>

void ZCComboLista::showPopup()
{
    QComboBox::showPopup();
    // The list makes its first row current by itself, without marking it: Return would choose it.
    if (currentIndex() < 0)
        view()->setCurrentIndex({});
}

void ZCComboLista::keyPressEvent(QKeyEvent* evento)
{
    const bool sigue = m_tecleado.isValid() && !m_tecleado.hasExpired(QApplication::keyboardInputInterval());
    if (!evento->text().trimmed().isEmpty() || sigue)
        m_tecleado.start();
    if (isEditable() || !sigue || evento->key() != Qt::Key_Space)
        return QComboBox::keyPressEvent(evento);
    // Alone it opens the list.
    QKeyEvent letra(evento->type(), Qt::Key_unknown, evento->modifiers(), evento->text());
    QComboBox::keyPressEvent(&letra);
}
