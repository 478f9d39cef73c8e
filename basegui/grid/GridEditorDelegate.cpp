/*
 * Gives cells an editor by the type of their column, and its own editors write a cell only when
 * they hold something new. createEditor goes by TipoDe, and what that doesn't single out is left
 * to the standard delegate. setEditorData leaves the starting state on the editor as a dynamic
 * property, and setModelData compares with it. A picture takes another way: the button's click
 * stores it as a property and then asks for the commit itself.
 */
#include "basegui/grid/GridEditorDelegate.h"

#include "basegui/editors/ZCComboLista.h"
#include "basegui/editors/ZCEditBrowserTexto.h"
#include "basegui/grid/GridTableView.h"

#include <QFileDialog>
#include <QImageReader>
#include <QMessageBox>
#include <QToolButton>

namespace Qtitan {

static const char* const propiedadAntes = "valorMostrado";
static const char* const propiedadImagen = "imagenElegida";

GridEditorDelegate::GridEditorDelegate(GridTableView* vista) : QStyledItemDelegate(vista), m_vista(vista) {}

// A column that isn't there counts as EditorAuto, and so does a type that isn't listed; both end
// at the standard editor.
int GridEditorDelegate::TipoDe(const QModelIndex& indice) const
{
    const GridTableColumn* columna = m_vista->getColumn(indice.column());
    switch (columna ? columna->editorType() : EditorAuto) {
    case EditorMemo:
    case EditorMemoChoice: return EditorMemo;
    case EditorComboBox:
    case EditorTable: return EditorComboBox;
    case EditorPicture:
    case EditorPictureChoice: return EditorPicture;
    default: return EditorAuto;
    }
}

QWidget* GridEditorDelegate::CreaEleccion(QWidget* padre, int columna) const
{
    // GetDistintos may send signals, and a receiver may destroy the parent. Then there is nowhere
    // to put an editor and null is returned.
    const QPointer<QWidget> sigue(padre);
    const QVector<QVariant> valores = m_vista->modelController()->GetDistintos(columna);
    if (!sigue)
        return nullptr;
    auto* eleccion = new ZCComboLista(padre);
    eleccion->setFrame(false);
    // The text is for people; the value behind it is what setModelData writes, with its type kept.
    for (const QVariant& valor : valores)
        eleccion->addItem(GridModelController::TextoDe(valor), valor);
    return eleccion;
}

QWidget* GridEditorDelegate::CreaDibujo(QWidget* padre) const
{
    auto* boton = new QToolButton(padre);
    boton->setText(tr("Cambiar..."));
    boton->setAutoFillBackground(true);
    connect(boton, &QToolButton::clicked, this, [this, boton] {
        // The dialog runs an event loop of its own, in which the view may close the editor and
        // delete the button.
        const QPointer<QToolButton> sigue(boton);
        const QString fichero = QFileDialog::getOpenFileName(boton, tr("Elegir una imagen"), QString(),
                                                             tr("Imágenes (*.png *.jpg *.jpeg *.bmp *.gif *.svg)"));
        if (!sigue || fichero.isEmpty())
            return;
        QImageReader lector(fichero);
        lector.setAutoTransform(true);
        const QImage imagen = lector.read();
        if (imagen.isNull()) {
            QMessageBox::warning(boton, tr("Elegir una imagen"),
                                 tr("No se puede leer \"%1\" como imagen. Elija otro fichero.").arg(fichero));
            return;
        }
        // Must come before commitData, which makes the view call setModelData, where this property
        // is read. The signals aren't const but this method is, hence the casts.
        boton->setProperty(propiedadImagen, imagen);
        emit const_cast<GridEditorDelegate*>(this)->commitData(boton);
        emit const_cast<GridEditorDelegate*>(this)->closeEditor(boton, NoHint);
    });
    return boton;
}

QWidget* GridEditorDelegate::createEditor(QWidget* padre, const QStyleOptionViewItem& opcion,
                                          const QModelIndex& indice) const
{
    switch (TipoDe(indice)) {
    case EditorMemo: {
        auto* texto = new ZCEditBrowserTexto(padre, false, Qt::AlignRight);
        texto->m_bEnterAcepta = true;
        texto->SetCaptureAndSendTabs();
        return texto;
    }
    case EditorComboBox: return CreaEleccion(padre, indice.column());
    case EditorPicture: return CreaDibujo(padre);
    default: return QStyledItemDelegate::createEditor(padre, opcion, indice);
    }
}

void GridEditorDelegate::setEditorData(QWidget* editor, const QModelIndex& indice) const
{
    const QVariant valor = indice.data(Qt::EditRole);
    if (auto* texto = qobject_cast<ZCEditBrowserTexto*>(editor)) {
        texto->SetTexto(valor.toString());
        // Read back from the editor, whose text may differ from what was set; only a later
        // difference counts as a change.
        texto->setProperty(propiedadAntes, texto->GetTexto());
    } else if (auto* eleccion = TipoDe(indice) == EditorComboBox ? qobject_cast<QComboBox*>(editor) : nullptr) {
        // No match gives -1, which is kept as well: unless something is picked, a value missing
        // from the list is not overwritten. The type is tested besides the class because the
        // standard editor for booleans is a combo box too.
        eleccion->setCurrentIndex(eleccion->findText(GridModelController::TextoDe(valor)));
        eleccion->setProperty(propiedadAntes, eleccion->currentIndex());
    } else if (TipoDe(indice) != EditorPicture) {
        QStyledItemDelegate::setEditorData(editor, indice);
    }
}

void GridEditorDelegate::setModelData(QWidget* editor, QAbstractItemModel* modelo, const QModelIndex& indice) const
{
    if (const auto* texto = qobject_cast<ZCEditBrowserTexto*>(editor)) {
        if (texto->GetTexto() != texto->property(propiedadAntes).toString())
            modelo->setData(indice, texto->GetTexto());
    } else if (const auto* eleccion = TipoDe(indice) == EditorComboBox ? qobject_cast<QComboBox*>(editor) : nullptr) {
        if (eleccion->currentIndex() != eleccion->property(propiedadAntes).toInt())
            modelo->setData(indice, eleccion->currentData());
    } else if (TipoDe(indice) == EditorPicture) {
        // Set only once a picture was chosen and could be read, so closing the editor without one
        // leaves the cell alone.
        if (editor->property(propiedadImagen).isValid())
            modelo->setData(indice, editor->property(propiedadImagen));
    } else {
        QStyledItemDelegate::setModelData(editor, modelo, indice);
    }
}

} // namespace Qtitan

#include "moc_GridEditorDelegate.cpp"
