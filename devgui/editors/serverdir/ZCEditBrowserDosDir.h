#pragma once

#include "basegui/editors/ZLineEditBrowser.h"

class ZCDosDirSelectDlg;

/// A directory on a server, chosen with a dialog. A choice is told by `textEdited`.
class ZCEditBrowserDosDir : public ZLineEditBrowser
{
    Q_OBJECT
public:
    ZCEditBrowserDosDir(QWidget* parent, bool conCrearDirectorio);

    void SetInfo(const QString& servidor, const QString& enganche, unsigned char tipoCarpeta);
    /// The identifier of a new session with the same server.
    void SetEnganche(const QString& enganche);
    void SetPathDosDir(const QString&);
    const QString& GetPathDosDir() const { return m_path; }

protected:
    void onPressBrowser() override;

private:
    ZCDosDirSelectDlg* m_dialogo;
    QString m_path;
};
