#pragma once

#include "core/values/ZCIdentificadorRef.h"

#include <QList>
#include <QMap>
#include <QPrinterInfo>
#include <QString>
#include <QStringList>
#include <QVariant>

#include <mutex>

class QPrinter;
class QWidget;
class ZCMapCaja;

/// Which printer of this computer stands behind each logical printer of the solutions that are open. A solution names
/// its printers; here the user connects them, at their first use or in a dialog. The connections are kept in a file for
/// each box and server. Printers are kept by name: one that is away for a moment stays connected. Any thread.
class ZCGestorImpresorasLogicas
{
public:
    struct Conexion
    {
        QString impresora;
        int origenPapel = 0;  ///< a QPrinter::PaperSource
        QString bandeja = {}; ///< as the printer's queue calls its tray; empty leaves it to the number
        /// For ZCTrabajoImpresion::PonElegido: what somebody has said when this run has asked him for the printer.
        QVariantList elegido = {};
    };

    /// Reads the connections of a box that has logical printers of its own; once.
    void RegistrarProyecto(const QString& servidor, const ZCMapCaja*);
    /// The boxes of all applications that are connected now.
    void RegistraSesiones();
    /// The identifiers of the registered boxes.
    QStringList GetProyectos();

    void LoadPrintersProyecto(const QString& servidor, const QString& proyecto);
    bool SavePrintersProyecto(const QString& servidor, const QString& proyecto);
    /// What has changed; false when a file could not be written, which the next call tries again.
    bool SaveAll();
    /// With a final "/"; empty when the address cannot name a folder.
    void GetPathDir(const QString& servidor, QString& carpeta) const;
    QString GetZil(const QString& proyecto) const;

    static bool SystemBuscarPrinter(const QString& nombre, QPrinterInfo&);
    void AddPrinter(const ZCIdentificadorRef&, const QString& impresora, int origenPapel, const QString& bandeja = {});
    /// To the printer and the tray that somebody has chosen for a job; not to a file. Keeps it at once.
    void ConectaPrinter(const ZCIdentificadorRef&, const QPrinter&);
    void RemovePrinter(const ZCIdentificadorRef&);
    /// False when it is not connected.
    bool GetPrinter(const ZCIdentificadorRef&, Conexion&);
    int GetNumeroPrintersProyecto(const QString& proyecto) const;
    void CalculaListaProyectos(QStringList&) const;

private:
    struct Registro
    {
        QString servidor;
        QString proyecto;
    };
    void MarcaCambio(const ZCIdentificadorRef&);

    mutable std::recursive_mutex m_mutex;
    QMap<ZCIdentificadorRef, Conexion> m_conexiones;
    QList<Registro> m_registros;
    QStringList m_cambiados; ///< boxes whose connections are not in their file yet
};

ZCGestorImpresorasLogicas* GetGestorImpresorasLogicas();

/// Whether somebody wants to choose another printer from now on, because that one is there no more.
bool PreguntaPorOtraImpresora(QWidget* padre, const QString& impresora);
