/*
 * Builds the rows of a list that scripts fill, and passes the item signals of Qt on as row
 * numbers. Inserta joins text, picture and value in one item, and the setters do nothing for a
 * missing row.
 */
#include "clientgui/forms/widgets/ZListBox.h"

#include "clientgui/forms/widgets/IconoDeImagen.h"

ZListBox::ZListBox(QWidget* padre) : QListWidget(padre)
{
    // The row is looked up when the signal comes, so rows inserted or removed earlier don't upset
    // it.
    connect(this, &QListWidget::itemActivated, this, [this](QListWidgetItem* i) { emit activated(row(i)); });
    connect(this, &QListWidget::itemClicked, this, [this](QListWidgetItem* i) { emit itemClicked(row(i)); });
    connect(this, &QListWidget::itemDoubleClicked, this,
            [this](QListWidgetItem* i) { emit itemDoubleClicked(row(i)); });
}

// The overloads without a picture pass null as imagen.
void ZListBox::Inserta(int fila, const ZCImagen* imagen, const QString& texto, const QVariant& dato)
{
    auto* nuevo = new QListWidgetItem(IconoDeImagen(imagen), texto);
    nuevo->setData(RolDato, dato);
    QListWidget::insertItem(fila, nuevo);
}

void ZListBox::PonDato(int fila, const QVariant& dato)
{
    if (item(fila))
        item(fila)->setData(RolDato, dato);
}

void ZListBox::setItemText(int nIndex, QString szText)
{
    if (item(nIndex))
        item(nIndex)->setText(szText);
}

void ZListBox::setItemImage(int nIndex, ZCImagen* pImagen)
{
    if (item(nIndex))
        item(nIndex)->setIcon(IconoDeImagen(pImagen));
}

void ZListBox::scrollToItem(int nIndex)
{
    if (item(nIndex))
        QListWidget::scrollToItem(item(nIndex));
}

void ZListBox::focusInEvent(QFocusEvent* evento)
{
    // Who only comes along with the Tab key has chosen nothing: the first row would become the record's value.
    if (currentRow() < 0)
        setCurrentIndex(QModelIndex());
    // Must come after the call above: on focus the base class makes the first row current unless a
    // current index was set before, and an invalid one counts as set.
    QListWidget::focusInEvent(evento);
}

#include "moc_ZListBox.cpp"
