#include "devgui/editors/values/ZCComboPropiedad.h"

#include <QAbstractItemView>
#include <QCompleter>
#include <QLineEdit>
#include <QScopedValueRollback>
#include <QScrollBar>

ZCComboPropiedad::ZCComboPropiedad(QWidget* parent) : ZCComboLista(parent)
{
    // To measure all entries takes longer than to show them.
    setSizeAdjustPolicy(AdjustToMinimumContentsLengthWithIcon);
    setMinimumContentsLength(4);
    setMaxVisibleItems(20);
    connect(this, QOverload<int>::of(&QComboBox::activated), this, [this] {
        if (!m_tecla)
            emit elegido();
    });
}

void ZCComboPropiedad::SetSePuedeEscribir()
{
    setEditable(true);
    setInsertPolicy(NoInsert);
    // A name that begins like another is a name of its own.
    completer()->setCompletionMode(QCompleter::PopupCompletion);
}

void ZCComboPropiedad::SetItems(const ZCEnumList& items, const Igual& igual, const QString& texto)
{
    m_llena = nullptr;
    clear();
    int actual = -1;
    for (int i = 0; i < items.valores.size(); ++i) {
        addItem(items.textos.at(i), items.valores.at(i));
        if (igual(items.valores.at(i)))
            actual = i;
    }
    if (!isEditable())
        setPlaceholderText(texto); // first: without a text Qt chooses the first entry
    setCurrentIndex(actual);
    if (isEditable())
        setEditText(texto);
}

void ZCComboPropiedad::SetItemsLuego(const QVariant& valor, const QString& texto, std::function<void()> llena)
{
    clear();
    setPlaceholderText(QString()); // with one Qt chooses no first entry
    addItem(texto, valor);
    m_llena = std::move(llena);
}

void ZCComboPropiedad::Llena()
{
    if (!m_llena)
        return;
    const std::function<void()> llena = std::move(m_llena);
    m_llena = nullptr;
    llena();
}

void ZCComboPropiedad::showPopup()
{
    Llena();
    // As wide as its texts, not as the cell.
    const int texto = view()->sizeHintForColumn(0) + view()->verticalScrollBar()->sizeHint().width();
    view()->setMinimumWidth(qMax(width(), texto));
    ZCComboLista::showPopup();
}

void ZCComboPropiedad::keyPressEvent(QKeyEvent* event)
{
    Llena();
    const QScopedValueRollback<bool> tecla(m_tecla, true);
    ZCComboLista::keyPressEvent(event);
}

#include "moc_ZCComboPropiedad.cpp"
