#pragma once

#include "basegui/reports/NCReportDef.h"

#include <QUndoStack>

#include <functional>
#include <memory>

/// The definition that is being drawn: its file, what is selected in it, and the steps that can be undone. It holds at
/// any time what the report engine accepts; a change that it refuses is not made.
class ZCNCReportDocumento : public QObject
{
    Q_OBJECT
public:
    /// The way to an element: positions among the children, from the document down.
    using Camino = QVector<int>;
    struct Banda
    {
        Camino camino;
        QString nombre;
        const NCReportDef::Banda* def;
    };
    using Cambio = std::function<void(NodoNCReport& documento, QVector<Camino>& seleccion)>;

    explicit ZCNCReportDocumento(QObject* padre = nullptr);
    /// Tells nobody that its steps are gone.
    ~ZCNCReportDocumento() override { m_pila.blockSignals(true); }

    /// False with a sentence for the user. A file that does not exist begins as an empty page.
    bool Abre(const QString& ruta, QString& error);
    /// The former file stays when the new one cannot be written.
    bool Guarda(QString& error);
    const QString& GetRuta() const { return m_ruta; }
    QByteArray GetXml() const { return m_xml; }

    const NCReportDef& GetDef() const { return *m_def; }
    /// Null when there is no such element.
    const NodoNCReport* GetNodo(const Camino&) const;
    Camino GetInforme() const;
    /// In the order of printing.
    QVector<Banda> GetBandas() const;
    /// The identifier of the data source that formulas of this element see.
    QString GetDatosDe(const Camino&) const;

    const QVector<Camino>& GetSeleccion() const { return m_seleccion; }
    /// The last one that was selected; empty without a selection.
    Camino GetLider() const { return m_seleccion.isEmpty() ? Camino() : m_seleccion.last(); }
    void SetSeleccion(const QVector<Camino>&);

    QUndoStack* GetPila() { return &m_pila; }
    /// One step, or none when nothing comes out different. Steps with the same `serie` become one. False when the
    /// engine refuses the result.
    bool Cambia(const QString& titulo, const Cambio&, int serie = 0);

    // Steps
    /// `atributos` and their new values; an empty name is the text of the element. Whatever names a renamed element
    /// follows.
    bool CambiaAtributos(const QVector<Camino>&, const QStringList& atributos, const QStringList& valores);
    /// Selects the new element, which comes behind those of its name.
    bool Anade(const Camino& padre, const NodoNCReport&);
    /// A band, data source, total or group as it begins.
    bool AnadeElemento(const QString& elemento);
    bool Elimina();
    /// The selected items go there, and so far on as `cuanto` says, in millimetres. A band that is too low grows.
    bool LlevaItems(const Camino& banda, const QPointF& cuanto);
    /// Bands of one name change places; those of a group take their group along.
    bool PuedeOrdenar(const Camino& banda, const Camino& lugar) const;
    bool OrdenaBanda(const Camino& banda, const Camino& lugar);
    /// Items, or a band.
    void Copia() const;
    bool PuedePegar() const;
    bool Pega();

signals:
    void cambiado();
    void seleccionCambiada();
    /// Why a change was not made.
    void rechazado(const QString& motivo);

private:
    friend class PasoNCReport;
    void Pon(const QByteArray& xml, const QVector<Camino>& seleccion);
    /// In a group that is selected, or whose band is, header and footer are the group's.
    Camino GetPadreDeBanda(const QString& elemento) const;

    QString m_ruta;
    QByteArray m_cabecera; ///< the declaration of the file, which is no part of the tree
    QByteArray m_xml;
    std::unique_ptr<NCReportDef> m_def;
    QVector<Camino> m_seleccion;
    QUndoStack m_pila;
};

/// A length as definitions have it.
QString MilimetrosNCReport(double);
