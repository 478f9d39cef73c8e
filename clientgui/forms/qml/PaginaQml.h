#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/script/ParaQml.h"

#include <QList>
#include <QPointer>
#include <QSet>
#include <QString>
#include <QStringList>

#include <functional>
#include <memory>

class QQmlError;
class ZCMainSucursalRun;
class ZCPVControl;
class ZCProcesador;
class ZCQmlView;

/// The page of a view in QML, form or list: its host, the objects that every page knows, and its place in the view.
/// The view makes it anew when it begins anew.
///
/// Pages learn only that something was refused, and of a function that breaks off not even that. What people have set
/// off with a click or a key is therefore told here, once the page has done with it.
class PaginaQml
{
public:
    /// `fichero` is that of the view object, in the server's folder of QML files. One that would lead out of it is as
    /// one that is missing. `aMedias`: whether a transaction is open that the page has begun.
    PaginaQml(ZCPVControl& vista, ZCProcesador&, const ZCMainSucursalRun&, const QString& fichero,
              const std::function<bool()>& aMedias);
    PaginaQml(const PaginaQml&) = delete;
    PaginaQml& operator=(const PaginaQml&) = delete;
    ~PaginaQml();

    ZCQmlView& GetHost() const { return *m_host; }
    /// theApp, theMainWindow and theRoot. What only some views have comes before and after it.
    void PonObjetos();
    /// Loads the page and shows it in the view's layout.
    void Carga(EMIResizeModeQML);
    /// Whether something is still to be told.
    bool HayPorDecir() const { return !m_rechazadas.isEmpty() || !m_fallos.isEmpty(); }

private:
    /// A record that the page could not lock or write.
    struct Rechazada
    {
        QPointer<ZCFicha> ficha;
        const ZCMapObjeto* tabla;
        unsigned int dir;
        QString codigo;
        QString frase; ///< empty when another user has changed the same in the record of the view
    };
    void DiErrores() const;
    void AnotaOperacion(const LlamadasDeQml::Operacion&);
    void AnotaFallos(const QList<QQmlError>&);
    void DiRechazadas();
    void DiFallos();

    ZCPVControl& m_vista;
    QString m_fichero;
    const std::function<bool()> m_aMedias;
    QList<Rechazada> m_rechazadas;
    QStringList m_fallos;
    QSet<QString> m_fallosDichos; ///< by their places in the files
    std::unique_ptr<LlamadasDeQml> m_llamadas;
    std::unique_ptr<ZCQmlView> m_host; ///< goes first, while the others are there
};
