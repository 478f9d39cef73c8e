#pragma once

#include "basegui/reports/NodoNCReport.h"

#include <QColor>
#include <QImage>
#include <QMarginsF>
#include <QObject>
#include <QPageSize>
#include <QPointer>
#include <QRectF>
#include <QStringList>
#include <QVector>

class QXmlStreamReader;
class ZCNCReportCustomDSProvider;

/// A text with holes: what stands between "{{" and "}}" is a formula of the data source, or "@" and a name.
struct TextoConHuecos
{
    struct Pieza
    {
        enum { Texto, Formula, Nombre } que;
        QString texto;
        int desde = 0; ///< in the text that was read
    };
    QVector<Pieza> piezas;

    static TextoConHuecos De(const QString& texto);
    /// The text that a single formula or "@name" makes.
    static TextoConHuecos DeFormula(const QString& formula);
};

/// The layout of a report that a company makes for itself: a text in XML, whose lengths are millimetres.
class NCReportDef : public QObject
{
    Q_OBJECT
public:
    /// Where an element begins in the text of the definition.
    struct Lugar
    {
        qint64 linea = 0;
        qint64 columna = 0;
    };
    struct Datos
    {
        QString id;
        QString modelo;
        QString padre;
        Lugar escrito;
    };
    struct Total
    {
        QString nombre;
        QString de;
        QString datos;
        QString grupo;
        int decimales = 2;
        bool cuenta = false;
        Lugar escrito;
    };
    struct Item
    {
        enum ETipo { Texto, Dibujo, CodigoBarras, Figura } tipo = Texto;
        QRectF lugar;
        QString si;
        QString datos;
        TextoConHuecos contenido;
        QString letra;
        double puntos = 0;
        bool negrita = false;
        bool cursiva = false;
        QColor color = Qt::black;
        QColor fondo; ///< not valid: none
        int alineacion = Qt::AlignLeft | Qt::AlignTop;
        bool crece = false;
        bool enriquecido = false;
        QImage imagen;
        int aspecto = 0; ///< ZCDrawer::EAspecto
        int clase = 0;   ///< of a bar code or figure, as ZCDrawer has them
        int zoom = 100;
        double linea = 0.25;
        Lugar escrito;
    };
    struct Banda
    {
        double alto = 0;
        QString si;
        QString datos;
        bool paginaNueva = false;
        QVector<Item> items;
        bool crece = false;
        Lugar escrito;
    };
    struct Grupo
    {
        QString id;
        QString por;
        bool paginaNueva = false;
        QVector<Banda> cabeceras;
        QVector<Banda> pies;
        Lugar escrito;
    };

    using QObject::QObject;

    /// False with an error that names its line.
    bool Lee(const QByteArray& xml, QString& error);
    void Vacia();
    bool EstaVacia() const { return datos.isEmpty(); }
    /// An error of what stands there, as people read it.
    static QString ErrorEn(const Lugar&, const QString& error);
    /// What was read, as it was written.
    const NodoNCReport& GetDocumento() const { return m_documento; }

    /// Asked for data sources without a model; not owned.
    void setCustomDSProvider(ZCNCReportCustomDSProvider* pProvider);
    ZCNCReportCustomDSProvider* GetProveedor() const;

    const Datos* BuscaDatos(const QString& id) const;
    /// The rows of the report.
    const Datos* GetPrincipal() const { return BuscaDatos({}); }

    QString titulo;
    QPageSize papel{QPageSize::A4};
    bool apaisado = false;
    QMarginsF margenes{15, 15, 15, 15};
    QString letra;
    double puntos = 10;
    QVector<Datos> datos;
    QVector<Total> totales;
    QVector<Banda> cabecerasPagina, cabeceras, detalles, pies, piesPagina;
    QVector<Grupo> grupos;

private:
    void LeeInforme(QXmlStreamReader&);
    void LeeGrupo(QXmlStreamReader&);
    Banda LeeBanda(QXmlStreamReader&);
    Item LeeItem(QXmlStreamReader&, const QString& datosBanda);
    /// The first thing that is named and not there; empty when all is.
    QString Comprueba() const;

    QPointer<QObject> m_proveedor;
    NodoNCReport m_documento;
};
