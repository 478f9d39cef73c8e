/*
 * Gives scripts overloads for numbers, texts and pictures over the QVariant and QIcon methods of
 * QComboBox. Pictures go through IconoDeImagen first, and both findData overloads end in Busca,
 * which compares the type of the value too. The values lie under Qt::UserRole, the default role of
 * QComboBox, and Busca looks in the same place.
 */
#pragma once

#include "basegui/editors/ZCComboLista.h"
#include "clientgui/forms/widgets/IconoDeImagen.h"

/// A combo box that scripts fill: its entries have a number or a text as value, and a picture.
class ZComboBox : public ZCComboLista
{
    Q_OBJECT
public:
    explicit ZComboBox(QWidget* padre = nullptr) : ZCComboLista(padre) {}

public slots:
    // Without data the entry has the number 0 as value, not an invalid variant, so findData(0) can
    // find it.
    void addItem(QString text, int data = 0) { QComboBox::addItem(text, data); }
    void addItem(QString text, QString data) { QComboBox::addItem(text, data); }
    void addItem(ZCImagen* image, QString text, int data = 0) { QComboBox::addItem(IconoDeImagen(image), text, data); }
    void addItem(ZCImagen* image, QString text, QString data) { QComboBox::addItem(IconoDeImagen(image), text, data); }
    void insertItem(int index, QString text, int data = 0) { QComboBox::insertItem(index, text, data); }
    void insertItem(int index, QString text, QString data) { QComboBox::insertItem(index, text, data); }
    void insertItem(int index, ZCImagen* image, QString text, int data = 0)
    {
        QComboBox::insertItem(index, IconoDeImagen(image), text, data);
    }
    void insertItem(int index, ZCImagen* image, QString text, QString data)
    {
        QComboBox::insertItem(index, IconoDeImagen(image), text, data);
    }
    void removeItem(int index) { QComboBox::removeItem(index); }
    int findText(QString text, int flags = 16) { return QComboBox::findText(text, Qt::MatchFlags(flags)); }
    // After addItem("A", 5) alone, findData(5) gives row 0 and findData("5") gives -1.
    int findData(int data, int flags = 16) { return Busca(data, flags); }
    int findData(QString data, int flags = 16) { return Busca(data, flags); }
    QString itemText(int index) { return QComboBox::itemText(index); }
    void setItemText(int index, QString text) { QComboBox::setItemText(index, text); }
    QVariant itemData(int index) { return QComboBox::itemData(index); }
    void setItemData(int index, int data) { QComboBox::setItemData(index, data); }
    void setItemData(int index, QString data) { QComboBox::setItemData(index, data); }
    void setItemImage(int index, ZCImagen* image) { setItemIcon(index, IconoDeImagen(image)); }
    // Declared again as a slot, so that the meta-object lists it; the work stays with the base
    // class, as in hidePopup.
    void showPopup() override { ZCComboLista::showPopup(); }
    void hidePopup() override { QComboBox::hidePopup(); }

private:
    /// The number 5 is not the text "5".
    int Busca(const QVariant& data, int flags) const;
};
