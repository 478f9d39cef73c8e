#pragma once

#include "basegui/drawing/TextoCortado.h"
#include "basegui/reports/DibujoDeInforme.h"
#include "basegui/reports/NCReportDef.h"

#include <QCoreApplication>
#include <QHash>
#include <QLocale>
#include <QPageLayout>
#include <QVariant>

#include <functional>
#include <vector>

class QAbstractItemModel;
class QPainter;

/// Where a report takes what it prints from, besides its own totals.
struct FuenteInforme
{
    /// The model of a data source; null without one.
    std::function<QAbstractItemModel*(const NCReportDef::Datos&)> modelo;
    /// A child is to hold the records of this row of its parent.
    std::function<void(const NCReportDef::Datos&, const QString& dir)> pideHija;
    /// A parameter, or what else explains an "@name".
    std::function<bool(const QString& nombre, QVariant&)> valor;
    /// How far it is; false ends the report.
    std::function<bool(int fila, int filas)> sigue;
    /// The same before a page is written.
    std::function<bool(int pagina, int paginas)> siguePagina;
    /// Whether all that was asked for could be read: a report with gaps is none.
    std::function<bool()> entera;
};

/// Lays a report out once, in dots that mean the same for every output, and paints its pages as often as wanted. Text
/// templates are filled from the same rows.
class ZCNCReportPaginas
{
    Q_DECLARE_TR_FUNCTIONS(ZCNCReportPaginas)
public:
    static constexpr int dpi = 1200;
    static constexpr int dotsPorMetro = 47244;

    ZCNCReportPaginas(const NCReportDef&, const FuenteInforme&, const QLocale&);

    /// Empty when all went well; `cancelado` tells whether the source did not want to go on.
    QString Compone();
    /// A text template, filled; the same answers.
    QString ComponeTexto(const QString& plantilla, QString& texto);
    bool EstaCancelado() const { return m_cancelado; }

    int GetNumeroPaginas() const { return int(m_paginas.size()); }
    /// Asked by long jobs before each page; false when nobody wants the rest.
    bool Sigue(int pagina) const { return m_fuente.siguePagina(pagina, GetNumeroPaginas()); }
    /// In the dots of `dpi`, with the corner inside the margins at 0, 0.
    void Pinta(QPainter*, int pagina) const;
    QPageLayout GetPagina() const;
    /// One item with what it says, in the same dots; of a text that goes on, the lines from `linea` on, of a rich one
    /// what lies below so many dots.
    static void PintaItem(QPainter*, const NCReportDef&, const NCReportDef::Item&, const QRect& lugar,
                          const QString& texto, const QImage&, int linea = 0, int lineas = -1);
    const QString& GetTitulo() const { return m_def.titulo; }

private:
    using Datos = NCReportDef::Datos;
    using Banda = NCReportDef::Banda;
    using Item = NCReportDef::Item;

    struct Fuente
    {
        const Datos* datos;
        QAbstractItemModel* modelo = nullptr;
        QStringList formulas;
        QHash<QString, int> columnas;
        QVector<QVariant> fila; ///< the current row, by formula
        int numero = 0;
        int filas = 0;
    };
    struct Suma
    {
        const NCReportDef::Total* total;
        int vez = 0; ///< how often it has begun anew
        long double suma = 0;
        int cuantos = 0;
    };
    /// What a source and the totals held when something was put on a page.
    struct Fila
    {
        QVector<QVariant> valores;
        int numero = 0;
        int filas = 0;
    };
    struct Puesto
    {
        const Item* item;
        QRect lugar;
        QString texto;
        QImage imagen;
        int linea = 0;
        int lineas = -1;
    };
    struct Pagina
    {
        std::vector<Puesto> puestos;
    };

    void Prepara();
    /// Without `grupo` rows come as they are in the list; totals begin anew with each group all the same.
    void Recorre(const std::function<void(int grupo, bool cabecera)>& grupo,
                 const std::function<void(const QString&)>& detalle);
    static QString SinDatos(const Datos&);
    void RecorreHijas(const QString& padre, const std::function<void(const QString&)>& detalle);
    /// What tells a row's groups apart.
    QString ClaveDeGrupo(const Fuente&, int fila, const NCReportDef::Grupo&);
    /// The rows of the main source in the order of the groups.
    QVector<int> GetOrden(Fuente&);
    void Lee(Fuente&, int fila);
    void Acumula(const QString& datos);
    void Reinicia(const std::function<bool(const NCReportDef::Total&)>& cual);

    QVariant Valor(const TextoConHuecos::Pieza&, const QString& datos);
    /// Whether something explains an "@name".
    bool Conoce(const QString& nombre) const;
    QString Texto(const TextoConHuecos&, const QString& datos);
    QString TextoDe(const QVariant&) const;
    bool SeImprime(const QString& si, const QString& datos);

    /// Whether a header of the report or of a group names a total.
    bool SumaEnCabecera() const;
    /// `sumas`: what they say. A header says those of all that comes below it.
    void PonBandas(const QVector<Banda>&, const QVector<Suma>& sumas);
    void PonBanda(const Banda&, QVector<Suma> sumas);
    TextoCortado Corta(const Puesto&, int sitio, bool parteLineas) const;
    std::vector<Puesto> Coloca(const Banda&, int& alto);
    void AbrePagina();
    void CierraPagina();
    /// Exchanges what the sources hold for that.
    void Cambia(QVector<Fila>&);
    int Alto(const QVector<Banda>&);
    static QFont Letra(const NCReportDef&, const Item&);
    static int Dots(double mm);
    QString ConPaginas(const QString&, int pagina) const;

    const NCReportDef& m_def;
    const FuenteInforme& m_fuente;
    const QLocale m_idioma;
    QVector<Fuente> m_fuentes;
    QVector<Suma> m_sumas;
    std::vector<Pagina> m_paginas;
    QRect m_hoja;
    int m_y = 0;
    int m_libre = 0;
    QVector<Fila> m_filasPuestas; ///< with what stands on the page last
    QVector<Suma> m_sumasPuestas;
    QHash<const Item*, DibujoDeInforme> m_dibujos; ///< of the design
    bool m_vacia = true;
    bool m_abierta = false;
    bool m_cancelado = false;
};
