#pragma once

#include "devgui/widgets/RetiraVista.h"

#include <QStyledItemDelegate>

class FotoFormulario;
class ZCCasilleroProModel;

/// Paints the cells of a pigeon-hole view: each is the picture of a form.
class ZCCasilleroProDelegate : public QStyledItemDelegate
{
    Q_OBJECT
public:
    ZCCasilleroProDelegate(ZCCasilleroProModel* modelo, FotoFormulario* fotos, QObject* padre);

    void paint(QPainter* painter, const QStyleOptionViewItem& opcion, const QModelIndex& indice) const override;
    /// A form.
    void destroyEditor(QWidget* editor, const QModelIndex&) const override { RetiraVista(editor); }

private:
    ZCCasilleroProModel* m_modelo;
    FotoFormulario* m_fotos;
};
