#pragma once

#include <QList>
#include <QObject>
#include <QPair>
#include <QPointer>
#include <QStringList>

class QWidget;
class ZCNCReportDatasourceControl;
class ZCNCReportDialogo;
class ZCNCReportFieldEditControl;

/// Lets a company draw the reports that it defines for itself. Whoever knows what their formulas and models mean gives
/// the widgets for them.
class ZCNCReportDesigner : public QObject
{
    Q_OBJECT
public:
    explicit ZCNCReportDesigner(QObject* padre = nullptr);
    ~ZCNCReportDesigner() override;

    /// The definitions, each in a tab of its own. One that does not exist begins as an empty page.
    QStringList m_aFicheros;

    int ExecDialog(QWidget* padre);

    /// The caller's; null when formulas are only typed. `todoFormula`: the whole text is one, without braces.
    virtual ZCNCReportFieldEditControl* CreateFieldEditControl(bool todoFormula);
    /// The caller's; null when models are only typed.
    virtual ZCNCReportDatasourceControl* CreateDatasourceControl();

    /// Identifier and model of each data source of the report that is shown.
    QList<QPair<QString, QString>> GetDataSourcesItemsModelsEnEdicion() const;
    /// The identifier of the one that is being changed; empty without one.
    QString GetCurrentDataSourceEnEdicion() const;

    // How a definition names its models: a table and, for a sub-report, the process that makes its list.
    static QString ComponerIdModelo(const QString& tabla, const QString& proceso)
    {
        return tabla + QLatin1Char('|') + proceso;
    }
    static void DescomponerIdModelo(const QString& id, QString& tabla, QString& proceso)
    {
        const int barra = id.indexOf(QLatin1Char('|'));
        tabla = id.left(barra);
        proceso = barra < 0 ? QString() : id.mid(barra + 1);
    }
    /// The bar codes are linked: there is no place to look for them.
    static QString GetZintPath() { return {}; }

private:
    QPointer<ZCNCReportDialogo> m_dialogo;
};

/// The designer whose dialog is open, else null.
ZCNCReportDesigner* GetNCReportDesigner();
