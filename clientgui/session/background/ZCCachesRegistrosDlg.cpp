/*
 * Builds a dialog with a tree of the record caches and a close button, wholly in the constructor.
 * The model is set and the tree expanded before anything is measured, because the column widths
 * found then help to set the size of the window.
 */
#include "clientgui/session/background/ZCCachesRegistrosDlg.h"

#include "basegui/models/ZCTreeView.h"
#include "clientgui/session/background/ZCCachesRegistrosModel.h"

#include <QHeaderView>
#include <QPushButton>
#include <QScrollBar>
#include <QVBoxLayout>

ZCCachesRegistrosDlg::ZCCachesRegistrosDlg(QWidget* padre) : QDialog(padre)
{
    setWindowTitle(tr("Caché de fichas en memoria"));
    setWindowIcon(QIcon(QStringLiteral(":/Resources/mi_datos.png")));

    auto* modelo = new ZCCachesRegistrosModel(this);
    auto* vista = new ZCTreeView(this);
    vista->setModel(modelo);
    vista->expandAll();
    QHeaderView* cabecera = vista->header();
    cabecera->setStretchLastSection(false);
    cabecera->resizeSections(QHeaderView::ResizeToContents);
    // Measured before column 0 is set to stretch, while the sections still have the width of their
    // contents.
    const int ancho = cabecera->length() + 2 * vista->verticalScrollBar()->sizeHint().width();
    cabecera->setSectionResizeMode(0, QHeaderView::Stretch);

    auto* cerrar = new QPushButton(tr("Cerrar"), this);
    cerrar->setAutoDefault(false);
    connect(cerrar, &QPushButton::clicked, this, &QDialog::reject);

    auto* caja = new QVBoxLayout(this);
    caja->addWidget(vista);
    caja->addWidget(cerrar, 0, Qt::AlignRight);
    const QSize tamano = sizeHint();
    // A size hint of 400 by 300 gives 840 by 400, or wider if the columns need it.
    resize(qMax(tamano.width() * 21 / 10, ancho), tamano.height() * 4 / 3);
}

#include "moc_ZCCachesRegistrosDlg.cpp"
