/*
 * Feeds a one-column list with the names and logos of instances that stay in a caller's list. The
 * setters turn their source into plain pointers and swap them in through `PonInstancias`, whose
 * reset makes attached views read again. From then on rows, names and logos are answered from
 * those pointers, so the source must neither die nor reallocate while they are in use.
 */
#include "devgui/wizards/instances/ZCInstanciasSelectModel.h"

#include "basegui/drawing/ZCDrawer.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"

#include <QGuiApplication>

static QImage LogoParaLista(const QImage& logo)
{
    constexpr int lado = 32;
    if (qGuiApp->devicePixelRatio() >= 2)
        return ZCDrawer::ScaleImageHdpi(logo, QSize(lado, lado), Qt::KeepAspectRatio, Qt::SmoothTransformation);
    // `boundedTo` takes the smaller of each dimension, so a logo is never enlarged: 16x16 stays as
    // it is, while 64x32 becomes 32x16.
    return logo.scaled(logo.size().boundedTo(QSize(lado, lado)), Qt::KeepAspectRatio, Qt::SmoothTransformation);
}

template<class T>
static QList<ZCInstancia*> Punteros(const QList<T>* instancias)
{
    QList<ZCInstancia*> punteros;
    // By reference, since the address of a copy would be dead after its turn of the loop.
    for (const T& instancia : *instancias)
        punteros.append(const_cast<T*>(&instancia));
    return punteros;
}

ZCInstanciasSelectModel::ZCInstanciasSelectModel(QObject* parent) : ZCModel(parent)
{
    m_titulosColumnas += tr("Nombre");
}

void ZCInstanciasSelectModel::PonInstancias(const QList<ZCInstancia*>& instancias)
{
    beginResetModel();
    m_instancias = instancias;
    endResetModel();
}

void ZCInstanciasSelectModel::SetInstanciasDatos(const QList<ZCInstanciaDatos>* datos)
{
    PonInstancias(Punteros(datos));
}

void ZCInstanciasSelectModel::SetInstanciasApp(const QList<ZCInstanciaApp>* apps) { PonInstancias(Punteros(apps)); }

void ZCInstanciasSelectModel::SetInstancias(const ZCInstanciasSelectModel& otro) { PonInstancias(otro.m_instancias); }

const ZCInstancia* ZCInstanciasSelectModel::GetInstancia(const QModelIndex& index) const
{
    // `value()` gives null for a row beyond the end, so a stale index does no more than an invalid
    // one.
    return index.isValid() ? m_instancias.value(index.row()) : nullptr;
}

ZCInstancia* ZCInstanciasSelectModel::GetInstancia(const QModelIndex& index)
{
    return index.isValid() ? m_instancias.value(index.row()) : nullptr;
}

int ZCInstanciasSelectModel::rowCount(const QModelIndex& parent) const
{
    // A valid parent is a row, and rows of a flat list have no children.
    return parent.isValid() ? 0 : m_instancias.size();
}

QVariant ZCInstanciasSelectModel::data(const QModelIndex& index, int role) const
{
    const ZCInstancia* instancia = index.column() == 0 ? GetInstancia(index) : nullptr;
    if (instancia && role == Qt::DisplayRole)
        return instancia->m_nombre;
    if (instancia && role == Qt::DecorationRole && !instancia->m_logo.isNull())
        return LogoParaLista(instancia->m_logo.GetImage());
    return QVariant();
}

#include "moc_ZCInstanciasSelectModel.cpp"
