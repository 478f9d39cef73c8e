#pragma once

#include <QObject>
#include <QPointer>
#include <QWidget>

class ZCNCReportPaginas;

/// Where a report goes. The report calls it when its pages are laid out.
class NCReportOutput : public QObject
{
    Q_OBJECT
public:
    using QObject::QObject;

    void setCopies(int copias) { m_copias = copias; }
    void setShowPrintDialog(bool muestra) { m_conDialogo = muestra; }
    void setParentWidget(QWidget* padre) { m_padre = padre; }
    void setFileName(const QString& fichero) { m_fichero = fichero; }

    /// False without a text when the user has cancelled.
    virtual bool Escribe(ZCNCReportPaginas&, QString& error) = 0;

protected:
    int m_copias = 1;
    bool m_conDialogo = false;
    QPointer<QWidget> m_padre;
    QString m_fichero;
};
