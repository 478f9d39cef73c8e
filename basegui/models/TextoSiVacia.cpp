/*
 * Lays a centred hint over a view's viewport and shows it while the model has no rows at the top
 * level.
 */
#include "basegui/models/TextoSiVacia.h"

#include <QAbstractItemView>
#include <QPainter>
#include <QVBoxLayout>

TextoSiVacia::TextoSiVacia(const QString& texto, QAbstractItemView* vista) : QWidget(vista->viewport()), m_texto(texto)
{
    setAccessibleName(texto);
    // Clicks pass through to the viewport below.
    setAttribute(Qt::WA_TransparentForMouseEvents);
    (new QVBoxLayout(vista->viewport()))->addWidget(this);
    const QAbstractItemModel* modelo = vista->model();
    // Connected to the model present now; one set later would not be followed.
    const auto actualiza = [this, modelo] { setVisible(modelo->rowCount() == 0); };
    connect(modelo, &QAbstractItemModel::rowsInserted, this, actualiza);
    connect(modelo, &QAbstractItemModel::rowsRemoved, this, actualiza);
    connect(modelo, &QAbstractItemModel::modelReset, this, actualiza);
    actualiza();
}

void TextoSiVacia::paintEvent(QPaintEvent*)
{
    QPainter pintor(this);
    pintor.setPen(palette().color(QPalette::PlaceholderText));
    pintor.drawText(rect(), Qt::AlignCenter | Qt::TextWordWrap, m_texto);
}
